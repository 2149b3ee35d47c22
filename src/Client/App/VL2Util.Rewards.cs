using Velmora.Data;

namespace Velmora;

partial class VL2Util
{
    public static RewardData MakeRewardData(RewardType type, int id, int value) =>
        MakeRewardData(new Reward(Tables.AssetLoader, type, id, value));

    public static RewardData MakeRewardData(Reward reward)
    {
        var data = new RewardData();
        data.SetRewardItem(reward, Tables, User);
        return data;
    }

    /// <summary>The currency of a reward; <see cref="AssetType.MaxAssetType"/> for all that is none.</summary>
    public static AssetType GetAssetType(RewardType type, int id) =>
        type == RewardType.RT_ASSET && Tables.AssetLoader.GetAssetBase(id) is { } asset
            ? asset.Type
            : AssetType.MaxAssetType;

    /// <summary>The current deck as requests carry it.</summary>
    public static List<int[]> MakeEquipCharacterInfo() => User.DeckManager.GetDeck().ToOwnerStarPairs();
}
