namespace Velmora;

// How much stars are liked, whichever copies the player has.
partial class VLUCharacterManager
{
    readonly Dictionary<int, UserCharacterLikeInfo> characterLikeInfoDic = [];

    /// <summary>Adds to what is known.</summary>
    public void SetCharacterLikeInfoList(List<UserCharacterLikeInfo>? likes)
    {
        foreach (var like in likes ?? [])
            characterLikeInfoDic[like.CharacterId] = like;
    }

    public UserCharacterLikeInfo GetCharacterLikeInfo(int characterId)
    {
        if (!characterLikeInfoDic.TryGetValue(characterId, out var like))
            characterLikeInfoDic[characterId] = like = new() { CharacterId = characterId };
        return like;
    }

    /// <summary>The share of all likes is the server's to tell.</summary>
    public void SetCharacterLikeInfo(int characterId, bool isLike)
    {
        var like = GetCharacterLikeInfo(characterId);
        like.LikeCount += isLike ? 1 : -1;
        like.IsLike = isLike;
    }
}
