namespace Velmora;

/// <summary>Explains a popup when it opens for the first time.</summary>
public sealed partial class OutGameTutorialProcessor
{
    public void StartPopupTutorial(string typeName) { }
}
