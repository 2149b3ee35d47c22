/*
 * Builds the commands that load and change a player's stars, and applies the replies to the local
 * player data. Each WebRequest2 method adds one command under its WebProtocol value, and the
 * WebResponseProcessor method of the same name takes the reply. Loading handlers hand the lists in
 * the reply to the managers under Player. Handlers of changes to a star or a like get a mere
 * status, so they take the new values from the request, and only if the status is true.
 */
using Velmora.Data;

namespace Velmora;

public sealed record SetLikeCharacterRequest([SortOrder(1)] int CharacterId, [SortOrder(2)] bool WhetherLikeOrCancel)
    : PerUserRequest;

public sealed record GetLikeCharacterRequest([SortOrder(1)] IReadOnlyList<int> CharacterIdArray) : PerUserRequest;

public sealed record GetCommentCharacterRequest([SortOrder(1)] int CharacterId) : PerUserRequest;

public sealed record SetCommentCharacterRequest([SortOrder(1)] int CharacterId, [SortOrder(2)] string Comment)
    : PerUserRequest;

public sealed record SetCommentCharacterAccusationRequest([SortOrder(1)] int CommentId) : PerUserRequest;

/// <summary>
/// The costume has sort order 1 and the star 2, the reverse of the parameters of the method that
/// builds this record.
/// </summary>
public sealed record SetCharacterCostumeRequest([SortOrder(1)] int CostumeId, [SortOrder(2)] int CharacterInvenId)
    : PerUserRequest;

// Commands for the player's stars, and for the likes and comments that players give them.
partial class WebRequest2
{
    public WebRequest2 getCharacterInvenList() => Add(WebProtocol.getCharacterInvenList);

    /// <summary>Loads the collection: all stars that the player owns or has owned before.</summary>
    public WebRequest2 getCharacterIllustList() => Add(WebProtocol.getCharacterIllustList);

    public WebRequest2 getCharacterCostumeList() => Add(WebProtocol.getCharacterCostumeList);

    public WebRequest2 setRepresentativeCharacter(int characterInvenId) =>
        Add(WebProtocol.setRepresentativeCharacter, new CharacterRequest(characterInvenId));

    /// <summary>Locks a star, or unlocks it if it is locked.</summary>
    public WebRequest2 setCharacterLocking(int characterInvenId) =>
        Add(WebProtocol.setCharacterLocking, new CharacterRequest(characterInvenId));

    /// <summary>
    /// Both IDs are ints, so a swap would still compile. For star 7 and costume 30 the call is (7,
    /// 30), but the record is built as (30, 7).
    /// </summary>
    public WebRequest2 setCharacterCostume(int charInvenId, int costumeId) =>
        Add(WebProtocol.setCharacterCostume, new SetCharacterCostumeRequest(costumeId, charInvenId));

    // Likes and comments belong to the character, not to the star in a player's inventory.
    public WebRequest2 setLikeCharacter(int characterId, bool whetherLikeOrCancel) =>
        Add(WebProtocol.setLikeCharacter, new SetLikeCharacterRequest(characterId, whetherLikeOrCancel));

    /// <summary>
    /// Takes a list, so the likes of several characters can be loaded with one command.
    /// </summary>
    public WebRequest2 getLikeCharacter(IReadOnlyList<int> characterIdList) =>
        Add(WebProtocol.getLikeCharacter, new GetLikeCharacterRequest(characterIdList));

    public WebRequest2 getCommentCharacter(int characterId) =>
        Add(WebProtocol.getCommentCharacter, new GetCommentCharacterRequest(characterId));

    public WebRequest2 setCommentCharacter(int characterId, string comment) =>
        Add(WebProtocol.setCommentCharacter, new SetCommentCharacterRequest(characterId, comment));

    /// <summary>Reports a comment.</summary>
    public WebRequest2 setCommentCharacterAccusation(int commentId) =>
        Add(WebProtocol.setCommentCharacterAccusation, new SetCommentCharacterAccusationRequest(commentId));
}

partial class WebResponseProcessor
{
    static void getCharacterInvenList(GetCharacterInvenListResponse reply) =>
        Player.CharacterManager.SetCharacterList(reply.CharacterInvenList);

    static void getCharacterIllustList(GetCharacterIllustListResponse reply) =>
        Player.CharacterCollectionManager.CollectionList = reply.CharacterIllustList;

    static void getCharacterCostumeList(GetCharacterCostumeListResponse reply) =>
        Player.CharacterCollectionManager.SetCharacterCostumeIdList(reply.MyCostumeIdList);

    static void getLikeCharacter(GetLikeCharacterResponse reply) =>
        Player.CharacterManager.SetCharacterLikeInfoList(reply.CharacterLikeList);

    /// <summary>
    /// The reply doesn't name the star, so its ID comes from the request. A refused change leaves
    /// both the user and the quests untouched.
    /// </summary>
    static void setRepresentativeCharacter(CharacterRequest request, StatusResponse reply)
    {
        if (!reply.Status)
            return;
        Player.User.SetRepresentativeCharacterInvenId(request.CharacterInvenId);
        // Checked after the new ID has been set, so that a quest check that reads the user finds
        // the new star.
        Player.QuestManager.CheckQuest(QuestEvents.RepresentativeStarChanged);
    }

    static void setCharacterLocking(CharacterRequest request, StatusResponse reply)
    {
        // The order of the two conditions matters: the local lock is toggled only after the server
        // has agreed. Neither request nor reply says which state is meant, so applying one reply
        // twice would toggle twice. The quest is checked only if the toggle returns true.
        if (reply.Status && Player.CharacterManager.ToggleCharacterLock(request.CharacterInvenId))
            Player.QuestManager.CheckQuest(QuestEvents.StarLocked);
    }

    static void setLikeCharacter(SetLikeCharacterRequest request, StatusResponse reply)
    {
        // Passes on the same flag that was sent, so the local like follows the request once it has
        // been accepted.
        if (reply.Status)
            Player.CharacterManager.SetCharacterLikeInfo(request.CharacterId, request.WhetherLikeOrCancel);
    }

    static void setCharacterCostume(SetCharacterCostumeRequest request, StatusResponse reply)
    {
        // Named by property here, so the reversed order in the record has no effect.
        if (reply.Status)
            Player.CharacterManager.SetCharacterCostume(request.CharacterInvenId, request.CostumeId);
    }

    // The caller reads these results.
    static void getCommentCharacter() { }

    /// <summary>
    /// Stores nothing, so comments that were loaded earlier don't gain the new one here.
    /// </summary>
    static void setCommentCharacter() { }

    static void setCommentCharacterAccusation() { }
}
