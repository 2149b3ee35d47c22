namespace Velmora;

/// <summary>Which parts of the menu are open.</summary>
public sealed partial class VLUMenuContentsManager
{
    public MenuState GetMenuContentsState(int contentsId) => default;
}
