"""The two tracks. Both are rings in B minor, the key of the effects that sound over them (effects.py)."""

from functools import cache

import numpy as np

from synth import band, bell, curve, fade, noise, Ring, tone


def pitch_of(steps):
    """Half tones from the A below middle C."""
    return 220 * 2 ** (steps / 12)


# Chords with their bass note first; the others lie close together, so that each leads to the next.
CHORDS = {"Bm7": (-10, 0, 5, 7, 9), "Gmaj9": (-14, 0, 2, 5, 9), "D69": (-7, 0, 2, 7, 9), "Asus": (-12, 0, 2, 5, 7),
          "A": (-12, 0, 2, 4, 7), "Em7": (-5, -2, 2, 5, 7), "F#m7": (-15, 0, 4, 7, 9)}


class Track(Ring):
    def __init__(self, bars, tempo):
        self.beats = 4 * bars
        self.beat = 60 / tempo
        super().__init__(self.beats * self.beat)

    def play(self, beat, signal, level=1.0, side=0.0):
        self.add(beat * self.beat, signal, level, side)

    def duck(self, depth):
        """Everything gives way to the bass drum of each beat."""
        since = np.linspace(0, self.beats, len(self.sound), endpoint=False) % 1
        self.sound *= (1 - depth * np.exp(-since * 5))[:, None]


@cache
def pad(notes, seconds, bright=2200):
    swell = curve(seconds, (0, 0), (0.25, 1), (0.75, 1), (1, 0))
    tones = sum(tone(pitch_of(note) * detune, seconds, (1, 0.5, 0.35, 0.25, 0.18, 0.12, 0.08))
                for note in notes for detune in (0.996, 1, 1.005))
    return band(tones, 160, bright) * swell / len(notes)


@cache
def keys(note, seconds=1.8, half=0.4):
    """An electric piano."""
    return bell(pitch_of(note), seconds, half, 1, 1.6) + 0.45 * bell(pitch_of(note) * 4, seconds, 0.09, 3.5, 1)


@cache
def pluck(note, half=0.07):
    return tone(pitch_of(note), 0.5, (1, 0.6, 0.5, 0.4, 0.3, 0.2, 0.15)) * fade(0.5, half)


@cache
def bass(note, seconds=0.9, half=0.25):
    """Its overtones are what a phone has of it."""
    return tone(pitch_of(note), seconds, (1, 0.8, 0.6, 0.35, 0.2, 0.1)) * fade(seconds, half)


@cache
def drum(pitch=50, seconds=0.35):
    return tone(curve(seconds, (0, pitch * 7), (0.06, pitch * 2), (0.2, pitch * 1.2), (1, pitch * 0.9)), seconds) * fade(seconds, 0.07)


@cache
def hat(seconds, seed):
    return band(noise(seconds, seed), 5500, 11000) * fade(seconds, seconds / 6)


@cache
def snap(seed, low=900):
    return band(noise(0.25, seed), low, 5500) * fade(0.25, 0.03)


def sing(track, bar, notes, voice, level, side=0.0, higher=0):
    """A melody: pairs of its beat and its note."""
    for number, (beat, note) in enumerate(notes):
        track.play(4 * bar + beat + 0.012 * (number % 3), voice(note + higher), level * (1 - 0.12 * (number % 2)), side)


# Phrases of two bars for the workshop: call, answer, the call that falls, the way back.
CALL = ((0.5, 21), (1.5, 19), (2, 17), (3.5, 14), (4.5, 17), (5.5, 19))
ANSWER = ((0, 21), (1, 24), (1.5, 21), (3, 19), (4.5, 17), (6, 19))
FALL = ((0.5, 21), (1.5, 19), (2, 17), (3.5, 14), (5, 12), (6.5, 14))
RETURN = ((0, 22), (1, 21), (1.5, 19), (3, 17), (4, 19), (6, 16))
# And for its wider second theme.
WIDE = ((0, 26), (1.5, 24), (2.5, 21), (4, 24), (5.5, 21), (6.5, 19))
HIGH = ((0, 21), (1.5, 24), (2.5, 28), (4, 26), (6, 21))
REST = ((0, 21), (2, 17), (4, 12), (5.5, 14))


def headquarters():
    """A calm evening in the workshop. Eight bars each: arrival, theme, variation, a break, a wider theme, the way home."""
    parts = (("Bm7 Bm7 Gmaj9 Gmaj9 D69 D69 Asus A", {2: REST, 6: ((2, 19), (6, 16))}),
             ("Bm7 Gmaj9 D69 Asus Bm7 Gmaj9 Em7 A", {0: CALL, 2: ANSWER, 4: FALL, 6: RETURN}),
             ("Bm7 D69 Gmaj9 D69 Em7 Bm7 Gmaj9 Asus", {0: ANSWER, 2: FALL, 4: CALL, 6: REST}),
             ("Gmaj9 Gmaj9 F#m7 F#m7 Em7 Em7 Asus A", {1: ((0, 26), (3, 21)), 3: ((0, 24), (3, 16)), 5: ((0, 22), (3, 17)),
                                                       7: ((0, 19),)}),
             ("Gmaj9 A F#m7 Bm7 Gmaj9 A D69 D69", {0: WIDE, 2: HIGH, 4: WIDE, 6: REST}),
             ("Bm7 Gmaj9 D69 Asus Gmaj9 Gmaj9 Em7 A", {0: CALL, 2: ANSWER, 6: ((2, 17), (6, 16))}))
    track = Track(48, 84)
    random = np.random.default_rng(12)
    for part, (chords, melody) in enumerate(parts):
        has_beat = part in (1, 2, 4, 5)
        for bar, name in enumerate(chords.split()):
            start = 4 * (8 * part + bar)
            root, *upper = CHORDS[name]
            track.play(start - 0.5, pad(tuple(upper), 5.5 * track.beat), 0.22 if has_beat else 0.2, -0.4)
            track.play(start - 0.5, pad(tuple(note + 12 for note in upper[1:]), 5.5 * track.beat, 6000), 0.15 if has_beat else 0.11, 0.4)
            # The last bars of the way home let go, so that the beginning arrives anew.
            is_leaving = part == 5 and bar > 5
            for beat, level in ((0, 0.4), (2.5, 0.28))[:1 if part in (0, 3) or is_leaving else 2]:
                track.play(start + beat, bass(root), level)
            if part in (2, 4):
                for eighth in range(8):
                    note = upper[(0, 2, 1, 3, 2, 0, 3, 1)[eighth]] + 12
                    track.play(start + eighth / 2 + (0.06 if eighth % 2 else 0), pluck(note), random.uniform(0.1, 0.22),
                               0.7 if eighth % 2 else -0.7)
            elif has_beat:
                for beat in (1.5, 3):
                    for note in upper[1:]:
                        track.play(start + beat, keys(note, 0.7, 0.12), 0.12, 0.35)
            if not has_beat or is_leaving:
                continue
            track.play(start, drum(), 0.5)
            track.play(start + (2.5 if bar % 2 else 2.75), drum(), 0.32)
            for beat in (1, 3):
                track.play(start + beat, snap(beat, 1400), 0.35 if part != 4 else 0.5, -0.15)
            for eighth in range(8):
                track.play(start + eighth / 2 + (0.06 if eighth % 2 else 0), hat(0.07, eighth), random.uniform(0.5, 1), 0.3)
        for bar, notes in melody.items():
            sing(track, 8 * part + bar, notes, keys, 0.36, 0.1)
            if part == 3:
                sing(track, 8 * part + bar, notes, lambda note: bell(pitch_of(note), 3, 0.7, 2, 0.6), 0.14, -0.5, 12)
    track.echo(2.8, 0.4)
    return track.sound


# Two bars each of the riff before the race, and what answers it.
RIFF = ((0, 14), (0.75, 14), (1.5, 17), (2.5, 16), (3, 14), (4, 12), (4.75, 14), (6, 9))
REPLY = ((0, 14), (0.75, 14), (1.5, 17), (2.5, 19), (3, 21), (4, 19), (5.5, 17), (6.5, 16))
CLIMB = ((0, 17), (1.5, 19), (3, 21), (4, 21), (5.5, 24), (7, 21))


def lead(note):
    return band(tone(pitch_of(note), 0.7, [1 / n for n in range(1, 9)]) + tone(pitch_of(note) * 1.006, 0.7, [1 / n for n in range(1, 9)]),
                200, 5000) * fade(0.7, 0.16)


def qualifying():
    """The minutes before the race: a pulse that doesn't stop. Eight bars each: it starts, the riff twice, a turn to
    brighter chords, a break, the way up, and the riff with all there is, twice."""
    home, bright = "Bm7 Bm7 Gmaj9 Asus Bm7 Bm7 Em7 F#m7", "Gmaj9 A D69 Bm7 Gmaj9 A Em7 Asus"
    parts = ((home, {}), (home, {0: RIFF, 4: REPLY}), (home, {0: RIFF, 2: CLIMB, 4: REPLY, 6: RIFF}),
             (bright, {0: CLIMB, 4: CLIMB, 6: REPLY}),
             ("Em7 Em7 Gmaj9 Gmaj9 Bm7 Bm7 A A", {0: ((0, 14), (4, 17)), 4: ((0, 21), (4, 19))}), ("Gmaj9 Gmaj9 A A Gmaj9 Gmaj9 A A", {}),
             (home, {0: RIFF, 2: REPLY, 4: RIFF, 6: CLIMB}), (bright, {0: CLIMB, 2: REPLY, 4: CLIMB, 6: RIFF}))
    # How open the bass is, and which parts of the band play.
    openness = (500, 900, 1200, 1500, 600, 1000, 1900, 1600)
    track = Track(64, 126)

    @cache
    def pulse(note, top):
        return band(tone(pitch_of(note), 0.18, [1 / n for n in range(1, 14)]), 60, top) * fade(0.18, 0.06)

    for part, (chords, melody) in enumerate(parts):
        is_full, is_break, is_rising = part in (2, 3, 6, 7), part == 4, part == 5
        for bar, name in enumerate(chords.split()):
            start = 4 * (8 * part + bar)
            root, *upper = CHORDS[name]
            rise = bar / 8 if is_rising else 0
            for sixteenth in range(16):
                at = start + sixteenth / 4
                # Not on the beat, where the drum is, and an octave higher now and then.
                octave = 12 if sixteenth in (3, 11, 14) else 0
                track.play(at, pulse(root + octave, openness[part] * (1 + round(rise, 3))), 0.2 if sixteenth % 4 == 0 else 0.34)
                if part and not is_break and (sixteenth % 8 in (0, 3, 6) or is_full and sixteenth % 2 == 0):
                    note = upper[(0, 2, 3, 1)[sixteenth // 2 % 4]] + 12
                    track.play(at, pluck(note, 0.05), 0.2 + 0.08 * is_full, 0.6 if sixteenth % 4 else -0.6)
                if part and (not is_break or sixteenth % 4 == 2):
                    track.play(at, hat(0.05, sixteenth), 1 if sixteenth % 4 == 2 else 0.4, 0.2)
                if is_rising and sixteenth % (4 if bar < 4 else 2 if bar < 6 else 1) == 0 and bar < 7:
                    track.play(at, snap(sixteenth), 0.1 + 0.25 * rise)
            for beat in range(4):
                if not is_break and not (is_rising and bar > 5) and (part or bar > 3):
                    track.play(start + beat, drum(56, 0.3), 0.6)
                if beat % 2 and part and not is_break and not is_rising:
                    track.play(start + beat, snap(beat), 0.45)
            track.play(start, pad(tuple(upper), 4.6 * track.beat, 2600), 0.32 if is_break else 0.2, -0.3)
            track.play(start, pad(tuple(note + 12 for note in upper), 4.6 * track.beat, 5000), 0.1 + 0.08 * is_full, 0.3)
        for bar, notes in melody.items():
            sing(track, 8 * part + bar, notes, keys if is_break else lead, 0.34 if is_break else 0.24, 0.15)
            if part > 5:
                sing(track, 8 * part + bar, notes, lead, 0.1, -0.4, 12)
    track.duck(0.35)
    track.echo(1.6, 0.25)
    return track.sound


MUSIC = {"HQ_ambiant": headquarters, "Qualif": qualifying}
