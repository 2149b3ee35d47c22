using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

public sealed record GetJudgmentRequest([SortOrder(0)] string Type, [SortOrder(1)] int Idx) : Request;

/// <summary>Saves the deck of a game mode.</summary>
/// <param name="CharacterInvenIdList">The ID of the star in each slot, or 0 for an empty slot.</param>
/// <param name="LeaderCharInvenId">The slot of the leader, counted from 1.</param>
public sealed record SetCharacterDeckInfoRequest(
    [SortOrder(1)] string InGameType,
    [SortOrder(2)] int Seq,
    [SortOrder(3)] IReadOnlyList<int> CharacterInvenIdList,
    [SortOrder(4)] int LeaderCharInvenId
) : PerUserRequest;

public sealed record GetCharacterDeckInfoRequest([SortOrder(1)] string Mode, [SortOrder(2)] int ModeNum)
    : PerUserRequest;

/// <summary>Saves a deck as a preset.</summary>
/// <param name="CharacterInvenId">The ID of the star in each slot, or 0 for an empty slot.</param>
/// <param name="LeaderIndex">The slot of the leader, counted from 1, or 0 if there is none.</param>
public sealed record SetPresetRequest(
    [SortOrder(1)] int Sequence,
    [SortOrder(2)] string Name,
    [SortOrder(3)] IReadOnlyList<int> CharacterInvenId,
    [SortOrder(4)] int LeaderIndex
) : PerUserRequest;

// Commands for decks, and for how precisely notes must be hit.
partial class WebRequest2
{
    /// <summary>Loads how precisely notes must be hit.</summary>
    /// <param name="type">The game mode, such as "STORY".</param>
    /// <param name="idx">The difficulty.</param>
    public WebRequest2 getJudgment(string type, int idx) =>
        Add(WebProtocol.getJudgment, new GetJudgmentRequest(type, idx));

    /// <summary>Saves the deck of a game mode.</summary>
    /// <param name="type">The game mode: "rank", "pvp", "adventure", or "tour" for all others.</param>
    /// <param name="Idx">The number of the deck within the mode. Each mode has only deck 1.</param>
    /// <param name="leaderIdx">The slot of the leader, counted from 1.</param>
    public WebRequest2 setCharacterDeckInfo(
        string type,
        int Idx,
        IReadOnlyList<int> equipCharacterList,
        int leaderIdx
    ) =>
        Add(
            WebProtocol.setCharacterDeckInfo,
            new SetCharacterDeckInfoRequest(type, Idx, equipCharacterList, leaderIdx)
        );

    /// <summary>Loads the deck of a game mode.</summary>
    /// <param name="mode">The game mode, as in <see cref="setCharacterDeckInfo"/>.</param>
    /// <param name="modeNum">The number of the deck within the mode. Each mode has only deck 1.</param>
    public WebRequest2 getCharacterDeckInfo(string mode, int modeNum) =>
        Add(WebProtocol.getCharacterDeckInfo, new GetCharacterDeckInfoRequest(mode, modeNum));

    public WebRequest2 getPresetList() => Add(WebProtocol.getPresetList);

    public WebRequest2 setPreset(
        int presetId,
        string presetName,
        IReadOnlyList<int> charInvenIdList,
        int leaderIndex
    ) => Add(WebProtocol.setPreset, new SetPresetRequest(presetId, presetName, charInvenIdList, leaderIndex));
}

partial class WebResponseProcessor
{
    static void getJudgment(GetJudgementResponse reply) =>
        JudgementManager.Instance.ReceiveWebResponse(reply.JudgementList);

    static void getCharacterDeckInfo(GetCharacterDeckInfoRequest request, GetCharacterDeckInfoResponse reply) =>
        Player.DeckManager.ApplyDeck(request.Mode, reply);

    static void getPresetList(GetPresetListResponse reply) => Player.DeckManager.ApplyPreset(reply);

    static void setCharacterDeckInfo(StatusResponse reply) =>
        Debug.Log($"setCharacterDeckInfo response : {reply.Status}");

    // The caller has already updated the preset.
    static void setPreset() { }
}
