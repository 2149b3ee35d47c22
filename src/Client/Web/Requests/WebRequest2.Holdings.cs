using Velmora.Data;
using static Velmora.Data.RewardType;

namespace Velmora;

// Reloads the data that rewards have changed. These commands follow the command that grants the rewards, so that the
// amounts of the server replace those that the client has calculated.
partial class WebRequest2
{
    /// <summary>For each type of reward, the commands that reload the data that it changes.</summary>
    static readonly Dictionary<RewardType, Func<WebRequest2, WebRequest2>> holdings = new()
    {
        [RT_ASSET] = static request => request.getGameAsset().getGameAssetCash().getStaminaInfo(),
        [RT_ITEM] = static request => request.getItemInvenList(),
        [RT_STAFF] = static request => request.getStaffInvenList(),
        [RT_CHARACTER] = static request => request.getCharacterInvenList().getCharacterIllustList(),
        [RT_CHARACTER_PIECE] = static request => request.getCharacterPieceInvenList(),
        [RT_COSTUME] = static request => request.getCharacterCostumeList(),
        // If the player has got the next song to be unlocked, the server continues with another one.
        [RT_SONG] = static request => request.getQuickSongList().getSongUnlockQuestRecord(),
    };

    /// <summary>Reloads everything that rewards can change.</summary>
    public WebRequest2 getHoldings() => getHoldings(holdings.Keys);

    /// <summary>Reloads what rewards of these types can change.</summary>
    public WebRequest2 getHoldings(params IEnumerable<RewardType> types)
    {
        foreach (var type in types.Select(GetListedType).Distinct())
        {
            if (holdings.TryGetValue(type, out var addCommands))
                addCommands(this);
        }
        return this;
    }

    /// <summary>Returns the reward type under which the commands for another type are listed.</summary>
    static RewardType GetListedType(RewardType type) =>
        type switch
        {
            RT_CHARACTER_DETAIL => RT_CHARACTER,
            RT_EXP => RT_ASSET,
            _ when RewardTypeConverter.ToAssetType(type) != AssetType.MaxAssetType => RT_ASSET,
            _ => type,
        };
}
