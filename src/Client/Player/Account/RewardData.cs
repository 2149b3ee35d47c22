using Velmora.Data;

namespace Velmora;

/// <summary>
/// A reward for display, with the matching rows of the tables. Rows that don't belong to the type of the reward are
/// null.
/// </summary>
public class RewardData
{
    VL2DataManager? tables;
    VL2UserManager? user;

    public RewardType RewardType { get; private set; }
    public int RewardId { get; private set; }
    public int RewardValue { get; set; }

    /// <summary>
    /// Inventory ID of a star, or -1 if the player doesn't own her yet. 0 if the reward is not a star.
    /// </summary>
    public int RewardInvenId { get; set; }

    public SongBase? SongBase { get; private set; }
    public AssetBase? AssetBase { get; private set; }
    public ItemBase? ItemBase { get; private set; }
    public IconPathBase? IconPathBase { get; private set; }
    public NewCharacterBase? CharacterBase { get; private set; }
    public CostumeBase? CostumeBase { get; private set; }

    /// <summary>Takes the data of a reward and looks up the matching rows of the tables.</summary>
    public void SetRewardItem(Reward reward, VL2DataManager tables, VL2UserManager user)
    {
        this.tables = tables;
        this.user = user;
        RewardType = reward.Type;
        RewardId = reward.Id;
        RewardValue = reward.Value;
        RewardInvenId = 0;
        SongBase = null;
        AssetBase = null;
        ItemBase = null;
        IconPathBase = null;
        CharacterBase = null;
        CostumeBase = null;
        switch (RewardType)
        {
            case RewardType.RT_ASSET:
                AssetBase = tables.AssetLoader.GetAssetBase(RewardId);
                IconPathBase = Icon(IconType.Asset, RewardId);
                break;
            case RewardType.RT_CHARACTER:
                SetStar(RewardId);
                break;
            case RewardType.RT_CHARACTER_DETAIL:
                SetStar(tables.CharacterManager.GetCharacterDetail(RewardId)?.CharacterId);
                break;
            case RewardType.RT_COSTUME:
                CostumeBase = tables.CostumeManager.GetCostume(RewardId);
                SetStar(CostumeBase?.CharacterId);
                break;
            case RewardType.RT_CHARACTER_PIECE:
                CharacterBase = tables.CharacterManager.GetCharacterBase(RewardId);
                break;
            case RewardType.RT_EXP:
                IconPathBase = Icon(IconType.Exp, 0);
                break;
            case RewardType.RT_SONG:
                SongBase = tables.SongManager.GetSongBase(RewardId);
                IconPathBase = Icon(IconType.Song, 0);
                break;
            case RewardType.RT_CONTENTS:
                IconPathBase = Icon(IconType.Contents, RewardId);
                break;
            default:
                ItemBase = tables.ItemManager.GetItem(RewardId);
                IconPathBase = Icon(IconType.Item, RewardId);
                break;
        }

        IconPathBase? Icon(IconType type, int id) => tables.IconPathLoader.GetIconPath(type, id, IconSizeType.Normal);

        void SetStar(int? characterId)
        {
            RewardInvenId = CharacterDataFactory.NoInvenId;
            CharacterBase = characterId is { } id ? tables.CharacterManager.GetCharacterBase(id) : null;
        }
    }

    /// <summary>
    /// Returns the player's own star or, if they don't own her yet, the star as they would receive her. Returns null if
    /// the reward is not a star.
    /// </summary>
    public CharacterData? GetStar()
    {
        if (RewardInvenId != CharacterDataFactory.NoInvenId)
            return user?.CharacterManager.GetCharacterDataByInvenId(RewardInvenId);
        return tables == null ? null : CharacterDataFactory.CreateFromReward(this, tables);
    }

    /// <summary>Returns whether the reward is a song or a feature that the player has already unlocked.</summary>
    public bool GetIsAlreadyClaimed() =>
        RewardType switch
        {
            RewardType.RT_CONTENTS => user?.MenuContentsManager.GetMenuContentsState(RewardId) == MenuState.ST_UNLOCK,
            RewardType.RT_SONG => user?.QuickPlayManager.GetUserSong(RewardId) is { State: not StageState.ST_LOCKED },
            _ => false,
        };
}
