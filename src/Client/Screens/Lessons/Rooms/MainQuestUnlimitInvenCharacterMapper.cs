namespace Velmora;

/// <summary>
/// The player's stars during the story's lesson about casting. There is always space for a few new stars, even if the
/// player's own inventory is full.
/// </summary>
public sealed class MainQuestUnlimitInvenCharacterMapper(IUserCharacterMapper stars) : UserCharacterMapperWrapper(stars)
{
    const int EmptySlots = 5;

    public override int GetEmptyInvenCount() => EmptySlots;
}
