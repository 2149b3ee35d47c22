using System.Text.Json;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// What senders and handlers share.
partial class WebResponseProcessor
{
    /// <summary>The result of a command in a reply's text. Null as well when anything before it was refused.</summary>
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
            // The same as no result.
        }
        return null;
    }

    public static T? FindResult<T>(WebProtocol command, string? text)
        where T : class => FindResult(command, text) is { } result ? Json.Read<T>(result) : null;

    /// <summary>Hands each reward to the manager that keeps its kind.</summary>
    static void ProcessRewardList(List<Reward>? rewards)
    {
        if (rewards == null)
            return;
        foreach (var reward in rewards)
            if (reward != null)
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
                break; // came with the play's own result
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

    /// <summary>Keeps what the coming play needs to find its chart and to tell its result.</summary>
    static void PreviewInternal(PreviewResponse preview)
    {
        IngameBridgeData.m_GameToken = preview.GameToken;
        getPatternUrl(preview);
    }
}
