namespace Velmora.Data;

/// <summary>The game's settings by name, and the letters that players may write.</summary>
public sealed partial class VLMConfigManager
{
    public bool IsCharPermittedForNick(uint code) => false;
    public bool IsCharPermittedForChat(uint code) => false;
}
