using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// The likes of stars. They don't depend on the stars that the player owns.
partial class VLUCharacterManager
{
    readonly Dictionary<int, UserCharacterLikeInfo> characterLikeInfoDic = [];

    /// <summary>Adds or replaces the likes of the given stars. Those of other stars are unchanged.</summary>
    public void SetCharacterLikeInfoList(List<UserCharacterLikeInfo> likes)
    {
        foreach (var like in likes)
            characterLikeInfoDic[like.CharacterId] = like;
    }

    public UserCharacterLikeInfo GetCharacterLikeInfo(int characterId) =>
        characterLikeInfoDic.GetOrAdd(characterId, static id => new() { CharacterId = id });

    /// <summary>
    /// Adds or removes the player's like. The percentage is not changed, because only the server can calculate it.
    /// </summary>
    public void SetCharacterLikeInfo(int characterId, bool isLike)
    {
        var like = GetCharacterLikeInfo(characterId);
        like.LikeCount += isLike ? 1 : -1;
        like.IsLike = isLike;
    }
}
