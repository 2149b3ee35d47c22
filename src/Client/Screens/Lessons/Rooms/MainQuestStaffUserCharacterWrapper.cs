using Velmora.Data;

namespace Velmora;

/// <summary>
/// The stars during the story's lesson about teachers. The only one is the star of the lesson, who doesn't belong to
/// the player.
/// </summary>
public sealed class MainQuestStaffUserCharacterWrapper(
    IUserCharacterMapper stars,
    UserCharacter record,
    VL2DataManager tables
) : UserCharacterMapperWrapper(stars)
{
    readonly CharacterData star = CharacterDataFactory.Create(record, tables);

    public override IReadOnlyList<CharacterData> GetCharacterList() => [star];

    public override int GetCharacterCount() => 1;

    public override CharacterData? GetCharacterDataByListIdx(int index) => index == 0 ? star : null;

    public override CharacterData? GetCharacterDataByInvenId(int characterInvenId) =>
        characterInvenId == record.CharacterInvenId ? star : null;

    public override void SetTrainingStartDate(int invenId, string date) => record.StaffTrainingStartDate = date;

    public override void SetTrainingEndDate(int invenId, string date) => record.StaffTrainingEndDate = date;
}
