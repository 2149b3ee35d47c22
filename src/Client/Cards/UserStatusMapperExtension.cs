using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Shows the player's account in widgets.</summary>
public static class UserStatusMapperExtension
{
    /// <summary>Shows the star that the player has chosen for their profile.</summary>
    public static void ApplyThumbnail(this Image sprite, IUserStatusMapper user, IUserCharacterMapper stars)
    {
        if (stars.GetCharacterDataByInvenId(user.Asset.RepresentiveCharacterInvenId) is { } star)
            sprite.ApplyThumbnail(star);
    }

    /// <summary>Returns the player's name, or the default name if they haven't chosen one yet.</summary>
    public static string GetDisplayName(this IUserStatusMapper user) =>
        user.IsNickNameEmpty ? "NICKNAME_LABEL_DEFAULT".UiLocalize() : user.Asset.NickName;

    public static void ApplyStaminaFormat(this Label? label, IUserStatusMapper user, string format) =>
        label?.Text = format.Fill($"{user.Stamina:N0}", $"{user.Asset.MaxStamina:N0}");

    public static void ApplyPvpStaminaFormat(this Label? label, IUserStatusMapper user, string format) =>
        label?.Text = format.Fill($"{user.PvpStamina:N0}", $"{user.Asset.MaxPvpStamina:N0}");

    public static void ApplyExpSprite(this Image? sprite, IUserStatusMapper user) => sprite?.FillAmount = user.ExpRatio;

    public static void ApplyLevelBType(this Label? label, IUserStatusMapper user) =>
        label?.Text = LevelText.FormatNumber(user.Level);

    /// <summary>Does nothing, because the game doesn't show the number of stars.</summary>
    public static void ApplyStarCount(this Label? label, IUserStatusMapper user) { }
}
