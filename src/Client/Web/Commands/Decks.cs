using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

public sealed record GetJudgmentRequest([SortOrder(0)] string Type, [SortOrder(1)] int Idx) : Request;

/// <summary>The star of each slot, 0 for none, and the slot that leads, from 1.</summary>
public sealed record SetCharacterDeckInfoRequest(
    [SortOrder(1)] string InGameType,
    [SortOrder(2)] int Seq,
    [SortOrder(3)] IReadOnlyList<int> CharacterInvenIdList,
    [SortOrder(4)] int LeaderCharInvenId
) : PerUserRequest;

public sealed record GetCharacterDeckInfoRequest([SortOrder(1)] string Mode, [SortOrder(2)] int ModeNum)
    : PerUserRequest;

/// <summary>The same slots, put aside under a name. Without a leader her slot is 0.</summary>
public sealed record SetPresetRequest(
    [SortOrder(1)] int Sequence,
    [SortOrder(2)] string Name,
    [SortOrder(3)] IReadOnlyList<int> CharacterInvenId,
    [SortOrder(4)] int LeaderIndex
) : PerUserRequest;

// Decks, and how exactly notes must be hit.
partial class WebRequest2
{
    /// <param name="type">The kind of play, such as "STORY".</param>
    /// <param name="idx">The difficulty.</param>
    public WebRequest2 getJudgment(string type, int idx) =>
        Add(WebProtocol.getJudgment, new GetJudgmentRequest(type, idx));

    /// <param name="type">Whose deck it is: "rank", "pvp", "adventure", or "tour" for all else.</param>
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

    // Who asks this has already done what there is to do.
    static void setPreset() { }
}
