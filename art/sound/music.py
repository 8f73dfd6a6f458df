"""The two tracks. Both are rings: what rings on at the end is heard at the beginning."""

import numpy as np

from synth import RATE, Band, Bell, Curve, Echo, Fade, Noise, Tone


def Note(steps):
    """Half tones from the A below middle C."""
    return 220 * 2 ** (steps / 12)


class Track:
    def __init__(self, beats, tempo):
        self.beat = 60 / tempo
        self.sound = np.zeros((int(beats * self.beat * RATE), 2))

    def Play(self, beat, signal, level=1.0, side=0.0):
        """`side` from -1, left, to 1, right."""
        places = (int(beat * self.beat * RATE) + np.arange(len(signal))) % len(self.sound)
        np.add.at(self.sound, places, signal[:, None] * level * np.sqrt([(1 - side) / 2, (1 + side) / 2]))

    def Duck(self, every, depth):
        """Everything gives way to the bass drum."""
        since = np.arange(len(self.sound)) / RATE / self.beat % every
        self.sound *= (1 - depth * np.exp(-since * 5))[:, None]

    def Ring(self, seconds, share):
        """A wide room; each side has its own."""
        for side in range(2):
            dry = self.sound[:, side]
            echo = np.fft.rfft(Echo(seconds, 20 + side), len(dry))
            self.sound[:, side] += share * np.fft.irfft(np.fft.rfft(dry) * echo, len(dry))


def Pad(notes, seconds):
    swell = Curve(seconds, (0, 0), (0.25, 1), (0.75, 1), (1, 0))
    tones = sum(Tone(Note(note) * detune, seconds, (1, 0.45, 0.25, 0.12, 0.06))
                for note in notes for detune in (0.996, 1, 1.005))
    return Band(tones, 80, 2200) * swell / len(notes)


def Keys(note, seconds=1.6):
    """An electric piano."""
    return Bell(Note(note), seconds, 0.35, 1, 0.9) + 0.15 * Bell(Note(note) * 4, seconds, 0.06, 3.5, 0.5)


def Drum(pitch=50, seconds=0.4):
    return Tone(Curve(seconds, (0, pitch * 4), (0.08, pitch * 1.4), (1, pitch * 0.9)), seconds) * Fade(seconds, 0.09)


def Hat(seconds, seed):
    return Band(Noise(seconds, seed), 7000, 15000) * Fade(seconds, seconds / 6)


def Snap(seed):
    return Band(Noise(0.25, seed), 900, 6500) * Fade(0.25, 0.03)


def Headquarters():
    """A calm evening in the workshop: wide chords, a few keys, a soft pulse."""
    track = Track(64, 84)
    random = np.random.default_rng(12)
    # D minor, B flat, F and C, each with a note more that keeps it open.
    chords = ((-7, 0, 3, 8), (-11, -4, 0, 5), (-4, 0, 3, 7), (-9, -2, 5, 7)) * 4
    scale = (5, 8, 10, 12, 15, 17, 20)
    for bar, chord in enumerate(chords):
        start = bar * 4
        track.Play(start, Pad(chord, 5.5 * track.beat), 0.5, -0.4)
        track.Play(start, Pad([note + 12 for note in chord[1:]], 5.5 * track.beat), 0.22, 0.4)
        for beat in (0, 2.5):
            track.Play(start + beat, Tone(Note(chord[0] - 12), 1.1, (1, 0.5, 0.2)) * Fade(1.1, 0.3), 0.45)
        for eighth in range(8):
            if random.random() < (0.35 if bar % 8 < 4 else 0.6):
                nearest = min(scale, key=lambda note: abs(note - chord[1 + eighth % 3] - 12) + random.random() * 4)
                track.Play(start + eighth / 2, Keys(nearest), 0.3, random.uniform(-0.5, 0.5))
            if bar >= 4:
                track.Play(start + eighth / 2 + (0.04 if eighth % 2 else 0), Hat(0.08, eighth), 0.1, 0.3)
        if bar >= 4:
            track.Play(start, Drum(46), 0.7)
            track.Play(start + 2.5, Drum(46), 0.45)
            track.Play(start + 2, Snap(bar), 0.16, -0.1)
    track.Ring(2.8, 0.45)
    return track.sound


def Qualifying():
    """The minutes before the race: a pulse that doesn't stop."""
    track = Track(128, 126)
    roots = (-7, -7, -11, -9) * 8
    for bar, root in enumerate(roots):
        start = bar * 4
        part = bar // 8
        third = 3 if root == -7 else 4
        figure = (0, 12, 7, 12, third, 12, 7, 19)
        for sixteenth in range(16):
            at = start + sixteenth / 4
            accent = 1 if sixteenth % 4 else 0.55
            bass = Band(Tone(Note(root - 12), 0.16, [1 / n for n in range(1, 12)]), 60, 1100 + 700 * part) * Fade(0.16, 0.06)
            track.Play(at, bass, 0.5 * accent)
            if part != 2 or sixteenth % 2 == 0:
                pluck = Tone(Note(root + 12 + figure[sixteenth % 8]), 0.35, (1, 0.5, 0.3, 0.2)) * Fade(0.35, 0.05)
                track.Play(at, pluck, 0.22 + 0.04 * part, 0.6 if sixteenth % 2 else -0.6)
            if part:
                track.Play(at, Hat(0.05, sixteenth), 0.14 if sixteenth % 4 == 2 else 0.06, 0.2)
        for beat in range(4):
            if part != 2 or bar % 8 > 5:
                track.Play(start + beat, Drum(58, 0.3), 0.7)
            if part and beat % 2:
                track.Play(start + beat, Snap(beat), 0.35)
        track.Play(start, Pad((root, root + 7, root + 12 + third, root + 19), 4.5 * track.beat), 0.35 + 0.05 * part)
    track.Duck(1, 0.45)
    track.Ring(1.6, 0.25)
    return track.sound


MUSIC = {"HQ_ambiant": Headquarters, "Qualif": Qualifying}
