"""Sounds as arrays: oscillators, noise, filters, rooms. Everything lasts a number of seconds and is mono, but for a
Ring."""

import subprocess
import wave

import numpy as np

RATE = 44100


def moments(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def curve(seconds, *points):
    """A value over time through (share of the time, value), for levels and for frequencies."""
    shares, values = zip(*points)
    return np.interp(moments(seconds) / seconds, shares, values)


def fade(seconds, half):
    """Falls to one half in every `half` seconds, after a start that is too short to be heard but doesn't click."""
    times = moments(seconds)
    return 0.5 ** (times / half) * np.minimum(1, times / 0.002) * np.minimum(1, (seconds - times) / 0.01)


def phase_of(frequency, seconds):
    return 2 * np.pi * np.cumsum(frequency * np.ones(int(seconds * RATE))) / RATE


def tone(frequency, seconds, overtones=(1,)):
    """A steady or a moving tone; the levels are those of its first, second, third … overtone."""
    phase = phase_of(frequency, seconds)
    return sum(level * np.sin((n + 1) * phase) for n, level in enumerate(overtones) if level)


def bell(frequency, seconds, half, ratio=3.5, bite=3.0):
    """Struck metal or glass: a tone whose own overtone shakes it, most of all at first."""
    return fade(seconds, half) * np.sin(
        phase_of(frequency, seconds) + bite * fade(seconds, half / 2) * np.sin(phase_of(frequency * ratio, seconds)))


def noise(seconds, seed=1):
    return np.random.default_rng(seed).uniform(-1, 1, int(seconds * RATE))


def let_through(frequencies, low, high):
    """How much of each frequency a band lets through, with edges of half an octave."""
    octaves = np.log2(np.maximum(frequencies, 1))
    return 1 / ((1 + 2.0 ** (12 * (np.log2(low) - octaves))) * (1 + 2.0 ** (12 * (octaves - np.log2(high)))))


def band(signal, low, high):
    size = len(signal) + RATE // 10     # with room for what rings on
    gate = let_through(np.fft.rfftfreq(size, 1 / RATE), low, high)
    return np.fft.irfft(np.fft.rfft(signal, size) * gate, size)[:len(signal)]


def sweep(signal, low, high):
    """A band that moves: `low` and `high` are curves as long as the signal."""
    size, hop = 2048, 512
    window = np.hanning(size)
    padded = np.concatenate([np.zeros(size), signal, np.zeros(size)])
    swept = np.zeros(len(padded))
    frequencies = np.fft.rfftfreq(size, 1 / RATE)
    for start in range(0, len(padded) - size, hop):
        at = min(max(start - size // 2, 0), len(signal) - 1)
        piece = np.fft.rfft(padded[start:start + size] * window)
        swept[start:start + size] += np.fft.irfft(piece * let_through(frequencies, low[at], high[at]), size) * window
    return swept[size:size + len(signal)] / 1.5


def room_echo(seconds, seed=7):
    """What a room answers to a clap."""
    echo = band(noise(seconds, seed), 220, 5500) * np.exp(-6 * moments(seconds) / seconds)
    return echo / np.sqrt(np.sum(echo ** 2))


def room(signal, seconds, share=0.3):
    """The sound with the echo of a room that rings for so long."""
    echo = room_echo(seconds)
    length = len(signal) + len(echo)
    size = 1 << (length - 1).bit_length()
    wet = np.fft.irfft(np.fft.rfft(signal, size) * np.fft.rfft(echo, size), size)[:length]
    dry = np.concatenate([signal, np.zeros(len(echo))])
    return dry + share * wet


def mix(*parts):
    """Signals that begin at their second: mix((0, hit), (0.2, ring, 0.5)), the last number being a level."""
    starts = [int(part[0] * RATE) for part in parts]
    mixed = np.zeros(max(start + len(part[1]) for start, part in zip(starts, parts)))
    for start, part in zip(starts, parts):
        mixed[start:start + len(part[1])] += part[1] * (part[2] if len(part) > 2 else 1)
    return mixed


def loop(signal, overlap):
    """Ends where it begins: its last seconds fade into the first ones."""
    count = int(overlap * RATE)
    rise = np.sqrt(np.linspace(0, 1, count))
    looped = signal[:-count].copy()
    looped[:count] = looped[:count] * rise + signal[-count:] * rise[::-1]
    return looped


class Ring:
    """A loop for two loudspeakers without a seam: what rings on at its end is heard at its beginning."""

    def __init__(self, seconds):
        self.sound = np.zeros((int(seconds * RATE), 2))

    def add(self, second, signal, level=1.0, side=0.0):
        """`side` from -1, left, to 1, right, or as a curve over the signal."""
        both = signal[:, None] * level * np.sqrt(np.stack([1 - side, 1 + side], -1) / 2)
        start = int(second * RATE) % len(self.sound)
        while len(both):
            count = min(len(both), len(self.sound) - start)
            self.sound[start:start + count] += both[:count]
            both, start = both[count:], 0

    def echo(self, seconds, share):
        """A wide room; each side has its own."""
        for side in range(2):
            dry = self.sound[:, side]
            echo = np.fft.rfft(room_echo(seconds, 20 + side), len(dry))
            self.sound[:, side] += share * np.fft.irfft(np.fft.rfft(dry) * echo, len(dry))


def drive(signal, strength):
    """Warmer and denser, as an amplifier that is turned up."""
    return np.tanh(signal / np.max(np.abs(signal)) * strength) / np.tanh(strength)


def heard(signal):
    """What a phone's loudspeaker plays of it, with the pitches louder that the ear hears best."""
    return band(signal, 350, 10000) + 0.6 * band(signal, 1800, 10000)


def normalized(signal, loudness):
    """As loud as all others: by the loudest tenth of a second of what is heard, with peaks that are rounded off."""
    sides = signal.reshape(len(signal), -1).T
    power = np.mean([heard(side) ** 2 for side in sides], axis=0)
    window = RATE // 10
    sums = np.cumsum(np.pad(power, (window, window)))
    level = signal * loudness / np.sqrt(np.max(sums[window:] - sums[:-window]) / window)
    return 0.95 * np.tanh(level / 0.95)


def save(path, signal, loudness, quality=3):
    path.parent.mkdir(parents=True, exist_ok=True)
    samples = (normalized(signal, loudness) * 32767).astype("<i2")
    plain = path.with_suffix(".wav")
    with wave.open(str(plain), "wb") as file:
        file.setnchannels(1 if signal.ndim == 1 else 2)
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes(samples.tobytes())
    # A fixed serial number, so that the same sound gives the same file.
    subprocess.run(["oggenc", "--quiet", "--serial", "1", "-q", str(quality), "-o", str(path), str(plain)], check=True)
    plain.unlink()
