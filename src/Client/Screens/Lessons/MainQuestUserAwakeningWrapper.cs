/*
 * Offers the star of the lesson for awakening and turns the awakening into a request for the
 * quest's result. Once the base class has distributed the rewards, the callback empties the
 * lesson's gold and items and changes the star. It changes the objects passed to the constructor,
 * so everyone who shares them sees the result.
 */
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Awakens the star of a lesson of the story. This uses up the gold and the materials of the lesson, and completes the
/// quest.
/// </summary>
public sealed class MainQuestUserAwakeningWrapper(
    IUserAwakeningMapper awakening,
    CharacterData star,
    MainQuestUserStatusWrapper account,
    MainQuestUserItemWrapper items,
    ICostumeMapper costumes,
    MainQuestData quest,
    VL2UserManager player
) : MainQuestWrapperBase(quest, player), IUserAwakeningMapper
{
    public IReadOnlyList<ItemData> LoadAwakeItemInventory() => awakening.LoadAwakeItemInventory();

    public IReadOnlyList<CharacterData> LoadAwakableCharacterDataList() => [star];

    public bool IsAvailableAwake(int invenId) => true;

    /// <summary>
    /// The star, cost and materials passed in are not read, because the request only depends on the
    /// quest.
    /// </summary>
    public void AwakeUpCharacter(
        int invenId,
        int cost,
        List<(int ItemId, int Count)> materials,
        Action<string>? reply,
        Action? failed = null
    ) =>
        RequestMainQuestResult(
            (text, _) =>
            {
                // This runs only if the reply contains a result, so a failed request leaves
                // everything ready for another try. The changes come before the caller's reply,
                // which can then already read the awakened star.
                account.DummyGold = 0;
                items.ClearDummyItemList();
                var record = (UserCharacter)star.UserCharacter;
                record.IsAwaken = true;
                record.CostumeId = CharacterDataFactory.AwakenedCostumeId;
                record.CostumeBase = costumes.GetCostume(CharacterDataFactory.AwakenedCostumeId);
                reply?.Invoke(text);
            },
            failed
        );

    protected override IReadOnlyList<RewardType> GetIncludeRewardTypeList() => [RewardType.RT_CHARACTER];
}
