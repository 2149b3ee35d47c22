/*
 * Defines the palettes of the notes as shared immutable records and selects one by type and
 * direction. The callbacks of NoteAtlas paint these colors into the sprites once. GetColors never
 * returns Locked or Inactive, because they depend on effects and on the state of a note, which it
 * does not receive.
 */
using SkiaSharp;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>The colors of a type of note: highlights, surface and lower edge.</summary>
public sealed record NoteColors(SKColor Light, SKColor Color, SKColor Dark)
{
    /// <summary>
    /// Only the surface color comes from the theme. Light and Dark are fixed here and do not follow
    /// a change of it.
    /// </summary>
    public static readonly NoteColors Tap = new(Theme.Rgb(0xd2faff), Theme.Notes.Tap, Theme.Rgb(0x075f78));
    public static readonly NoteColors Long = new(Theme.Rgb(0xebffcd), Theme.Notes.Long, Theme.Rgb(0x2a660b));
    public static readonly NoteColors Slide = new(Theme.Rgb(0xefe0ff), Theme.Notes.Slide, Theme.Rgb(0x4a1c96));
    public static readonly NoteColors Flick = new(Theme.Rgb(0xffe0d8), Theme.Notes.Flick, Theme.Rgb(0x8d170e));
    public static readonly NoteColors Vibrato = new(Theme.Rgb(0xffdcef), Theme.Notes.Vibrato, Theme.Rgb(0x8a1754));
    public static readonly NoteColors SuperFlick = new(
        Theme.Rgb(0xfffad6),
        Theme.Notes.SuperFlick,
        Theme.Rgb(0x9a4700)
    );

    /// <summary>Colors of all notes while an effect hides their types.</summary>
    public static readonly NoteColors Locked = new(Theme.Rgb(0xf2edff), Theme.Rgb(0x8f7cff), Theme.Rgb(0x33228a));

    /// <summary>Colors of a note that was released or missed.</summary>
    public static readonly NoteColors Inactive = new(Theme.Rgb(0xb5adcf), Theme.Rgb(0x6d6390), Theme.Rgb(0x2b2350));

    /// <summary>
    /// The type takes precedence: a SingleLong with direction Left gets Long, not Flick. Directions
    /// that are not listed fall through to SuperFlick.
    /// </summary>
    public static NoteColors GetColors(eNoteType type, eNoteDirection direction) =>
        type switch
        {
            eNoteType.SingleLong => Long,
            eNoteType.LinkHead or eNoteType.LinkTail => Slide,
            eNoteType.Vibrato => Vibrato,
            _ => direction switch
            {
                eNoteDirection.Normal => Tap,
                eNoteDirection.Left or eNoteDirection.Up or eNoteDirection.Right => Flick,
                _ => SuperFlick,
            },
        };
}
