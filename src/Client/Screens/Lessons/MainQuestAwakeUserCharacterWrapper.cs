namespace Velmora;

/// <summary>In the star room the story shows only its own star. She is nobody of the player's.</summary>
public sealed class MainQuestAwakeUserCharacterWrapper(IUserCharacterMapper stars, CharacterData star)
    : UserCharacterMapperWrapper(stars)
{
    public override IReadOnlyList<CharacterData> GetCharacterList() => [star];

    public override CharacterData? GetCharacterDataByInvenId(int characterInvenId) =>
        characterInvenId == star.UserCharacter.CharacterInvenId ? star : null;

    public override int GetCharacterCount() => base.GetCharacterCount() + 1;
}
