using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows kinds of notes and note values in widgets.</summary>
public static class StatMapperExtension
{
    static readonly string[] noteIcons =
    [
        "",
        "chartype_1",
        "chartype_2",
        "chartype_3",
        "chartype_4",
        "chartype_5",
        "chartype_6",
        "chartype_7",
    ];

    public static void ApplyNoteCastingType(int stat, PropertyType type, Label? name, Label? value)
    {
        name?.Text = type switch
        {
            PropertyType.Tap => "STARCASTING_TAPNOTE".UiLocalize(),
            PropertyType.Long => "STARCASTING_LONGNOTE".UiLocalize(),
            PropertyType.Slide => "STARCASTING_SLIDENOTE".UiLocalize(),
            PropertyType.Flick => "STARCASTING_FLICKNOTE".UiLocalize(),
            _ => "",
        };
        ShowStat(value, stat);
    }

    public static void ApplyNote(int stat, PropertyType type, Label? name, Label? value)
    {
        name?.Text = GetDisplayName(type);
        ShowStat(value, stat);
    }

    public static void ApplyNoteBonus(int bonus, Label? label)
    {
        label?.Object.Active = bonus > 0;
        label?.Text = $"+{bonus}";
    }

    public static void ApplyNoteIcon(StatType type, Image? sprite) =>
        sprite?.SpriteName = noteIcons.GetOption((int)type, "kind of notes") ?? "";

    /// <summary>Shows the name of a kind of notes, or an empty text for other values.</summary>
    public static void ApplyNoteName(StatType type, Label? label) =>
        label?.Text = type is >= StatType.TapNote and <= StatType.FlickNote ? GetDisplayName(type.ToProperty()) : "";

    public static void ApplyNoteValue(int value, Label? label) => label?.Text = $"{value:N0}";

    /// <summary>Returns the localized name of what a star is good at, or an empty string for other values.</summary>
    public static string GetDisplayName(PropertyType type) =>
        type switch
        {
            PropertyType.Tap => "TAP".UiLocalize(),
            PropertyType.Long => "LONG".UiLocalize(),
            PropertyType.Slide => "SLIDE".UiLocalize(),
            PropertyType.Flick => "FLICK".UiLocalize(),
            PropertyType.Balance => "BALANCE".UiLocalize(),
            PropertyType.Health or PropertyType.Support => "SUPPORT".UiLocalize(),
            _ => "",
        };

    static void ShowStat(Label? label, int stat)
    {
        label?.Object.Active = stat >= 1;
        if (stat >= 1)
            label?.Text = $"{stat:N0}";
    }
}
