namespace Velmora.Data;

/// <summary>What is the same for every copy of a star.</summary>
public sealed partial class NewCharacterBase
{
    public int Id { get; set; }
    public string SpriteName { get; set; } = "";
    public string AtlasName { get; set; } = "";
}
