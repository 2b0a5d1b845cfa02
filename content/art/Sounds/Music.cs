/*
 * Composes the background tunes as rows of text. Each method creates a Score of 64 beats, adds the
 * voices with Play, and ends with Finish for the reverb and Level for the loudness. The numbers
 * after a row are the step in beats and the volume; from and until are beats as well. A row
 * shorter than its time repeats, so its steps times the step length decide how it lines up with
 * the others. The scores loop, so notes that ring past the end sound over the first bars and have
 * to fit them.
 */
using static Art.Instruments;

namespace Art;

/// <summary>Three loops. Their parts differ in length or pause at times, for variety.</summary>
public static class Music
{
    /// <summary>The lobby: an easy afternoon. C, A minor, F, G, then F, E minor, D minor, G.</summary>
    public static Sound Lobby()
    {
        // 64 beats at 92 a minute last about 41.7 s, or 16 bars of four beats.
        var score = new Score(92f, 64f);
        // Play splits a row at spaces only, so line breaks must become spaces first. Otherwise the
        // "|" at a line's end and the first note of the next line would be one word, which Score
        // rejects as no note. Each bar here has eight half-beat steps, so the 16 bars fill the
        // piece exactly once.
        score.Play(
            Harp,
            """
            C4 E4 G4 B4 G4 E4 G4 B4 | A3 C4 E4 G4 E4 C4 E4 G4 | F3 A3 C4 E4 C4 A3 C4 E4 | G3 B3 D4 G4 D4 B3 D4 G4 |
            C4 E4 G4 B4 G4 E4 G4 B4 | A3 C4 E4 G4 E4 C4 E4 G4 | F3 A3 C4 E4 C4 A3 C4 E4 | G3 B3 D4 F4 D4 B3 D4 F4 |
            F3 A3 C4 E4 C4 A3 C4 E4 | G3 B3 D4 G4 D4 B3 D4 G4 | E3 G3 B3 D4 B3 G3 B3 D4 | A3 C4 E4 G4 E4 C4 E4 G4 |
            D3 F3 A3 C4 A3 F3 A3 C4 | G3 B3 D4 F4 D4 B3 D4 F4 | C4 E4 G4 B4 G4 E4 G4 B4 | G3 B3 D4 F4 D4 B3 D4 F4
            """.ReplaceLineEndings(" "),
            0.5f,
            0.4f
        );
        // Has the same 16 bars as the harp. Change a chord in one and the other, as well as both
        // pad rows, must follow.
        score.Play(
            Bass,
            """
            C3 - - . - - C3 - | A2 - - . - - A2 - | F2 - - . - - F2 - | G2 - - . - - G2 - |
            C3 - - . - - C3 - | A2 - - . - - A2 - | F2 - - . - - F2 - | G2 - - . - - G2 - |
            F2 - - . - - F2 - | G2 - - . - - G2 - | E2 - - . - - E2 - | A2 - - . - - A2 - |
            D2 - - . - - D2 - | G2 - - . - - G2 - | C3 - - . - - C3 - | G2 - - . - - G2 -
            """.ReplaceLineEndings(" "),
            0.5f,
            0.3f
        );
        // One note per bar of four beats. This row and the next add two notes over the bass, since
        // one row can't play a chord.
        score.Play(Pad, "E4 C4 A3 B3 E4 C4 A3 B3 A3 B3 G3 C4 F3 B3 E4 D4", 4f, 0.13f);
        score.Play(Pad, "G4 E4 C4 D4 G4 E4 C4 D4 C4 D4 B3 E4 A3 D4 G4 F4", 4f, 0.11f);
        // The shaker ignores pitch, so its notes mark only when it sounds. It enters after four
        // bars.
        score.Play(Shaker, "C5 . C5 C5", 0.5f, 0.055f, from: 16f);
        score.Play(
            Flute,
            """
            . . G4 A4 C5 - - A4 | G4 - - - E4 - - - | . . A4 C5 E5 - - D5 | C5 - D5 - B4 - - - |
            . . G4 A4 C5 - - E5 | D5 - C5 - A4 - - - | . . C5 A4 G4 - A4 - | G4 - - - - - . .
            """.ReplaceLineEndings(" "),
            0.5f,
            0.2f,
            from: 16f,
            until: 32f
        );
        // Takes over the tune at halfway: eight bars of eight half-beat steps are 32 beats,
        // exactly what is left of the piece.
        score.Play(
            Marimba,
            """
            A4 . C5 . E5 . C5 A4 | B4 . D5 . G5 - . . | G4 . B4 . D5 . B4 G4 | C5 . E5 . A5 - . . |
            F5 . E5 D5 . C5 A4 . | B4 . C5 D5 . F5 . . | E5 - . D5 C5 - . G4 | B4 - - . . . . .
            """.ReplaceLineEndings(" "),
            0.5f,
            0.24f,
            from: 32f
        );
        // Steps of two beats make this row 32 beats long, so its three notes sound twice, at beats
        // 0, 14 and 24 and again 32 beats later.
        score.Play(Chime, "G6 . . . . . . E6 . . . . C6 . . .", 2f, 0.05f);
        return score.Finish(0.5f).Level(0.9f, 1.4f);
    }

    /// <summary>The battle: on the move, in D minor with a bright sixth. Drums carry it, the tune only comes by.</summary>
    public static Sound Battle()
    {
        // 64 beats at 126 a minute last about 30.5 s.
        var score = new Score(126f, 64f);
        // 16 quarter-beat steps make one bar. The kick falls on beats 0, 1.5 and 2 of it, and the
        // snare below on 1 and 3.
        score.Play(Kick, "C4 . . . . . C4 . C4 . . . . . . .", 0.25f, 0.75f);
        score.Play(Snare, ". . . . C4 . . . . . . . C4 . . .", 0.25f, 0.3f);
        score.Play(Shaker, "C4 C4 C4 C4", 0.25f, 0.07f);
        // Silent except for its last four steps, a fill that leads into the next repeat.
        score.Play(Tom, ". . . . . . . . . . . . . . . . . . . . . . . . . . . . D3 D3 A2 A2", 0.5f, 0.35f);
        // Four bars of 16 quarter-beat steps, so the harmony returns every 16 beats, four times in
        // the piece. The strings and the pad follow the same four bars.
        score.Play(
            Bass,
            """
            D2 . D2 D2 . D2 F2 . D2 . D2 D2 . C2 C2 . | A#1 . A#1 A#1 . A#1 D2 . A#1 . A#1 A#1 . A#1 C2 . |
            F2 . F2 F2 . F2 A2 . F2 . F2 F2 . F2 E2 . | C2 . C2 C2 . C2 E2 . C2 . C2 C2 . C2 C2 .
            """.ReplaceLineEndings(" "),
            0.25f,
            0.42f
        );
        score.Play(
            Strings,
            """
            D4 . A3 D4 . F4 . D4 A3 . D4 . E4 . F4 . | D4 . A#3 D4 . F4 . D4 A#3 . D4 . E4 . F4 . |
            C4 . A3 C4 . F4 . C4 A3 . C4 . D4 . F4 . | C4 . G3 C4 . E4 . C4 G3 . C4 . D4 . E4 .
            """.ReplaceLineEndings(" "),
            0.25f,
            0.2f
        );
        // Enters after one round of the bass and plays its eight bars, 32 beats, exactly once.
        // From beat 48 the marimba answers in its place.
        score.Play(
            Horn,
            """
            D4 - - - A4 - - G4 | F4 - G4 - A4 - - - | A4 - - - C5 - - A4 | G4 - E4 - C4 - - - |
            D4 - - - A4 - - G4 | F4 - G4 - A#4 - - - | A4 - G4 - F4 - E4 - | G4 - - - E4 - - -
            """.ReplaceLineEndings(" "),
            0.5f,
            0.24f,
            from: 16f,
            until: 48f
        );
        score.Play(Pad, "A3 A#3 A3 G3", 4f, 0.12f);
        score.Play(Marimba, "A5 . F5 . D5 . . . F5 . D5 . A4 . . .", 0.25f, 0.12f, from: 48f);
        // The higher push packs the sound more densely than in the lobby, and less reverb keeps
        // the quick notes apart.
        return score.Finish(0.28f).Level(0.9f, 1.6f);
    }

    /// <summary>A boss: heavy steps in E minor, with a half-tone that won't let go. Faster than the battle, and without its smile.</summary>
    public static Sound Boss()
    {
        // 64 beats at 138 a minute last about 27.8 s.
        var score = new Score(138f, 64f);
        score.Play(Kick, "C4 . . C4 . . C4 . C4 . C4 . . . . .", 0.25f, 0.8f);
        score.Play(Snare, ". . . . C4 . . . . . . . C4 . . C4", 0.25f, 0.32f);
        // Half-beat steps make this row two bars long, so its pattern spans two rounds of the kick
        // and snare.
        score.Play(Tom, "E3 . . E3 . . D3 . . . . . A2 . A2 A2", 0.5f, 0.32f);
        // The bass keeps returning to its root and leans on the note just above, as F2 against E2.
        // Its four bars set the harmony for strings, horn and pad.
        score.Play(
            Bass,
            """
            E2 E2 . E2 E2 . F2 . E2 E2 . E2 G2 . F2 . | E2 E2 . E2 E2 . F2 . E2 E2 . E2 D2 . D#2 . |
            C2 C2 . C2 C2 . D2 . C2 C2 . C2 E2 . D2 . | B1 B1 . B1 B1 . C2 . B1 B1 . B1 D#2 . F2 .
            """.ReplaceLineEndings(" "),
            0.25f,
            0.44f
        );
        score.Play(
            Strings,
            """
            E4 . B3 E4 . F4 . E4 B3 . E4 . G4 . F4 . | E4 . B3 E4 . F4 . E4 B3 . E4 . D4 . D#4 . |
            E4 . C4 E4 . G4 . E4 C4 . E4 . G4 . A4 . | D#4 . B3 D#4 . F#4 . D#4 B3 . D#4 . A4 . F#4 .
            """.ReplaceLineEndings(" "),
            0.25f,
            0.2f
        );
        // The row is 32 beats long but has 48 to fill: it plays once in full, then its first half
        // again up to the end. Both starts fall on the first bar of the bass.
        score.Play(
            Horn,
            """
            E4 - - - F4 - E4 - | B3 - - - - - - - | C4 - - - E4 - G4 - | F#4 - - - D#4 - - - |
            E4 - - - G4 - F4 - | B4 - - - A4 - G4 - | G4 - E4 - C4 - E4 - | D#4 - - - B3 - - -
            """.ReplaceLineEndings(" "),
            0.5f,
            0.27f,
            from: 16f
        );
        score.Play(Pad, "B3 B3 G3 F#3", 4f, 0.13f);
        return score.Finish(0.3f).Level(0.9f, 1.6f);
    }
}
