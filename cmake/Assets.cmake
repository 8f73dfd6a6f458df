# Fonts and flags come from Debian's packages; the game finds them beside its own content.
set(ASSETS ${CMAKE_SOURCE_DIR}/content)
file(COPY /usr/share/fonts/truetype/materialdesignicons-webfont/materialdesignicons-webfont.ttf
          /usr/share/fonts/truetype/roboto/unhinted/RobotoCondensed-BoldItalic.ttf
          /usr/share/fonts/truetype/roboto/unhinted/RobotoCondensed-Bold.ttf
          /usr/share/fonts/opentype/inter/Inter-Medium.otf
          /usr/share/fonts/opentype/inter/Inter-Bold.otf
          /usr/share/fonts/opentype/mplus/Mplus1-Medium.otf
          /usr/share/fonts/opentype/mplus/Mplus1-Bold.otf
          /usr/share/fonts/truetype/nanum/NanumSquareB.ttf
          /usr/share/fonts/truetype/nanum/NanumSquareEB.ttf
     DESTINATION ${ASSETS}/Fonts)
file(COPY /usr/share/iso-flags-png-320x240/ DESTINATION ${ASSETS}/Flags FILES_MATCHING PATTERN "*.png")
