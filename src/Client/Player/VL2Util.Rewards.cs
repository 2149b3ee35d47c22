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

    /// <summary>
    /// Returns the currency of a reward, or <see cref="AssetType.MaxAssetType"/> if the reward is not a currency.
    /// </summary>
    public static AssetType GetAssetType(RewardType type, int id) =>
        type == RewardType.RT_ASSET && Tables.AssetLoader.GetAssetBase(id) is { } asset
            ? asset.Type
            : AssetType.MaxAssetType;

    /// <summary>Returns the current deck in the format that requests use.</summary>
    public static List<int[]> MakeEquipCharacterInfo() => User.DeckManager.GetDeck().ToOwnerStarPairs();
}
