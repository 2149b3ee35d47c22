using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the player's assets on widgets.</summary>
public sealed class AssetViewModel : BaseViewModel
{
    public void ApplyAssetSprite(Image sprite, IconPathBase icon) => ApplySprite(sprite, icon);
}

/// <summary>Name and icon of the kind of notes that a star is good at.</summary>
public sealed record CharacterPropertyResult(string PropertyName, string PropertySpriteName);

/// <summary>Shows information about a star on widgets.</summary>
public sealed class CharacterViewModel : BaseViewModel
{
    /// <summary>Returns the name and the icon for a kind of notes, or null for other values.</summary>
    public CharacterPropertyResult? GetPropertyResult(PropertyType type) =>
        FindSprite(type) is { } sprite ? new(StatMapperExtension.GetDisplayName(type), sprite) : null;

    public void ApplyNoteMark(Image sprite, PropertyType type)
    {
        var notes = GetPropertyResult(type);
        sprite.Object.Active = notes != null;
        if (notes != null)
            ApplySprite(sprite, notes.PropertySpriteName);
    }

    public int GetRepresentStat(NewCharacterBase star) => star.NoteValue;

    public string GetGradeSpriteName(int grade) => grade is >= 1 and <= 6 ? $"charstar_normal_{grade:00}" : "";

    public string GetAwakenGradeSpriteName(int grade) => grade is >= 1 and <= 6 ? $"charstar_awake_{grade:00}" : "";

    public void ApplyStar(Image sprite, int grade, bool isAwaken) =>
        ApplySprite(sprite, isAwaken ? GetAwakenGradeSpriteName(grade) : GetGradeSpriteName(grade));

    static string? FindSprite(PropertyType type) =>
        type switch
        {
            PropertyType.Tap => "type_tap_mark",
            PropertyType.Long => "type_long_mark",
            PropertyType.Slide => "type_slide_mark",
            PropertyType.Flick => "type_flick_mark",
            PropertyType.Balance => "type_balance_mark",
            PropertyType.Health or PropertyType.Support => "type_support_mark",
            _ => null,
        };
}
