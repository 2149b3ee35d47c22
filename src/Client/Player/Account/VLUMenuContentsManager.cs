using Velmora.Data;

namespace Velmora;

/// <summary>Which parts of the menu are open.</summary>
public sealed partial class VLUMenuContentsManager : IUserMenuContentsMapper, IUnlockableContentsMapper
{
    public void Initialize(IMenuContentsMapper menuContentsMapper) { }
    public MenuState GetMenuContentsState(string contentsName) => default;
    public IReadOnlyList<object> UnlockAndPickContents(IUnlockConditionChecker conditionChecker) => [];
    public void UpdateContentsState(IUnlockConditionChecker conditionChecker) { }
    public MenuState GetMenuContentsState(int contentsId) => default;
}
