namespace Velmora;

/// <summary>
/// The stars during the story's lesson about awakening. The star room only shows the star of the lesson, who doesn't
/// belong to the player.
/// </summary>
public sealed class MainQuestAwakeUserCharacterWrapper(IUserCharacterMapper stars, CharacterData star)
    : UserCharacterMapperWrapper(stars)
{
    public override IReadOnlyList<CharacterData> GetCharacterList() => [star];

    public override CharacterData? GetCharacterDataByInvenId(int characterInvenId) =>
        characterInvenId == star.UserCharacter.CharacterInvenId ? star : null;

    public override int GetCharacterCount() => base.GetCharacterCount() + 1;
}
