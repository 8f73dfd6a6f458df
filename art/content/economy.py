def Report():
    pass
