using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Describes the contents of mails and other rewards.</summary>
public static class RewardDataExtensions
{
    /// <summary>Returns a short description, or an empty string for a reward that no table contains.</summary>
    public static string Describe(this RewardData reward)
    {
        var count = $"{reward.RewardValue:N0}";
        return reward.RewardType switch
        {
            RewardType.RT_ASSET => GetTextKey(reward.AssetBase?.Type) is { } key ? key.UiLocalize(count) : "",
            RewardType.RT_ITEM when reward.ItemBase is { } item => "MAIL_ITEM".UiLocalize(item.Name, count),
            RewardType.RT_CHARACTER or RewardType.RT_CHARACTER_DETAIL when reward.CharacterBase is { } star =>
                "MAIL_CHARACTER".UiLocalize(star.Name, count),
            RewardType.RT_CHARACTER_PIECE when reward.CharacterBase is { } star => "MAIL_CHARACTER_PIECE".UiLocalize(
                star.Name,
                count
            ),
            // Mails have no text for teachers, and use the one for duel points instead.
            RewardType.RT_STAFF => "MAIL_PVP_POINT".UiLocalize(count),
            RewardType.RT_SONG when reward.SongBase is { } song => "MAIL_SONG".UiLocalize(song.Name),
            RewardType.RT_COSTUME when reward.CostumeBase is { } costume => "MAIL_COSTUME".UiLocalize(
                costume.UI.Name,
                count
            ),
            _ => "",
        };
    }

    static string? GetTextKey(AssetType? currency) =>
        currency switch
        {
            AssetType.Cash => "MAIL_CASH",
            AssetType.Gold => "MAIL_GOLD",
            AssetType.Mileage => "MAIL_MILEAGE",
            AssetType.Stamina => "MAIL_STAMINA",
            AssetType.PvpStamina => "MAIL_PVP_STAMINA",
            AssetType.SocialPoint => "MAIL_SOCIALPOINT",
            AssetType.PvpPoint => "MAIL_PVP_POINT",
            AssetType.PeakPoint => "MAIL_PEAKPOINT",
            AssetType.ActionPoint => "MAIL_ACTIONPOINT",
            _ => null,
        };
}
