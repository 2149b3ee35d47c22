namespace Velmora;

/// <summary>The player's stars, with room for those whom the story lets her cast.</summary>
public sealed class MainQuestUnlimitInvenCharacterMapper(IUserCharacterMapper stars) : UserCharacterMapperWrapper(stars)
{
    const int EmptySlots = 5;

    public override int GetEmptyInvenCount() => EmptySlots;
}
