namespace Velmora;

/// <summary>What awakening a star takes.</summary>
public sealed partial class VLUAwakeningManager
{
    public void AwakeUpCharacter(int invenId, int cost, List<(int Item, int Count)> items, Action<string>? reply) { }
}
