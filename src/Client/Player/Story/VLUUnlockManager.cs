namespace Velmora;

/// <summary>Opens parts of the game as the player gets on.</summary>
public sealed partial class VLUUnlockManager : IUserUnlockMapper
{
    public void Initialize(IUserStatusMapper userStatusMapper, IUserMainQuestMapper userMainQuestMapper, IUserQuickPlayMapper userQuickPlayMapper) { }
    public void AddUnlockableContents(UnlockableContentsType type, IUnlockableContentsMapper owner) { }

    public void ProcessUnlock() { }
    public void UpdateAllContentsState() { }
}
