namespace Velmora;

// The game chooses the stars.
partial class StarDeckSettingSceneConfig
{
    /// <summary>False, and no change, when nobody can be chosen.</summary>
    public bool AutoSet() => false;
}
