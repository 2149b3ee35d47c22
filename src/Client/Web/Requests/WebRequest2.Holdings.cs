using Velmora.Data;
using static Velmora.Data.RewardType;

namespace Velmora;

// Asking anew for what gifts have changed. It is sent behind the command that gave them: what the command's own handler
// has counted is replaced by these answers.
partial class WebRequest2
{
    static readonly Dictionary<RewardType, Func<WebRequest2, WebRequest2>> holdings = new()
    {
        [RT_ASSET] = static request => request.getGameAsset().getGameAssetCash().getStaminaInfo(),
        [RT_ITEM] = static request => request.getItemInvenList(),
        [RT_STAFF] = static request => request.getStaffInvenList(),
        [RT_CHARACTER] = static request => request.getCharacterInvenList().getCharacterIllustList(),
        [RT_CHARACTER_PIECE] = static request => request.getCharacterPieceInvenList(),
        [RT_COSTUME] = static request => request.getCharacterCostumeList(),
        [RT_SONG] = static request => request.getQuickSongList(),
    };

    /// <summary>All that any gift can change.</summary>
    public WebRequest2 getHoldings() => getHoldings(holdings.Keys);

    /// <summary>What gifts of these kinds change.</summary>
    public WebRequest2 getHoldings(params IEnumerable<RewardType> types)
    {
        foreach (var type in types.Select(GetListedType).Distinct())
            if (holdings.TryGetValue(type, out var addCommands))
                addCommands(this);
        return this;
    }

    static RewardType GetListedType(RewardType type) =>
        type switch
        {
            RT_CHARACTER_DETAIL => RT_CHARACTER,
            RT_EXP => RT_ASSET,
            _ when RewardTypeConverter.ToAssetType(type) != AssetType.MaxAssetType => RT_ASSET,
            _ => type,
        };
}
