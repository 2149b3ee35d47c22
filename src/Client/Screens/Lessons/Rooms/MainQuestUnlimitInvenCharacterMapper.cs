namespace Velmora;

/// <summary>The player's stars, with room for those whom the story lets her cast.</summary>
public sealed class MainQuestUnlimitInvenCharacterMapper(IUserCharacterMapper stars) : UserCharacterMapperWrapper(stars)
{
    /// <summary>The largest casting.</summary>
    const int Room = 10;

    public override int GetEmptyInvenCount() => Room;
}
