using System.Text.Json;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Reads results from a reply, and applies what the results of many commands have in common.
partial class WebResponseProcessor
{
    /// <summary>
    /// Returns the result of a command from the text of a reply, or null if there is none. It is also null if the
    /// server has rejected a command before it.
    /// </summary>
    public static JsonElement? FindResult(WebProtocol command, string? text)
    {
        if (text == null)
            return null;
        try
        {
            foreach (var response in ParsedReply.Read(text))
            {
                if (response is not { Result: { } result, Error: null })
                    return null;
                if (response.Id == (int)command)
                    return result;
            }
        }
        catch (JsonException)
        {
            // An invalid reply contains no result.
        }
        return null;
    }

    /// <summary>
    /// Returns the result of a command from the text of a reply as a record, or null if there is none. It is also null
    /// if the server has rejected a command before it.
    /// </summary>
    public static T? FindResult<T>(WebProtocol command, string? text)
        where T : class => FindResult(command, text) is { } result ? Json.Read<T>(result) : null;

    /// <summary>Adds rewards to the player's data.</summary>
    static void ProcessRewardList(List<Reward> rewards)
    {
        foreach (var reward in rewards)
            AddReward(reward);
        Player.GachaManager.EvaluateTicker();
        Player.CharacterManager.EvaluateCharacterTicker();
    }

    static void AddReward(Reward reward)
    {
        switch (reward.Type)
        {
            case RewardType.RT_ASSET:
                Player.User.AddAsset(reward);
                break;
            case RewardType.RT_ITEM:
                Player.ItemManager.AddItem(reward.Id, reward.Value);
                break;
            case RewardType.RT_STAFF:
                if (reward.RewardStaff is { } staff)
                    Player.StaffManager.AddStaff(reward.Id, staff.InvenId);
                break;
            case RewardType.RT_CHARACTER or RewardType.RT_CHARACTER_DETAIL:
                if (reward.RewardCharacter is { } stars)
                    Player.CharacterManager.AddCharacter(reward, stars);
                break;
            case RewardType.RT_CHARACTER_PIECE:
                Player.GachaManager.AddCharacterPiece(reward.Id, reward.Value);
                break;
            case RewardType.RT_EXP:
                break; // The result of a play contains the player's new level and experience.
            case RewardType.RT_SONG:
                Player.QuickPlayManager.UnlockSong(reward.Id);
                break;
            case RewardType.RT_COSTUME:
                Player.CharacterCollectionManager.AddCharacterCostumeId(reward.Id);
                break;
            default:
                Debug.LogWarning($"RewardType {reward.Type} is not supported...");
                break;
        }
    }

    /// <summary>Stores the token and the URL of the chart for the play that is about to start.</summary>
    static void PreviewInternal(PreviewResponse preview)
    {
        IngameBridgeData.m_GameToken = preview.GameToken;
        getPatternUrl(preview);
    }
}
