using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>How precisely the player has hit the notes of a chart. Auto-play imitates it.</summary>
[SnakeCase]
public class UserPattern
{
    public int AwesomePlus { get; set; }
    public int Awesome { get; set; }
    public int Good { get; set; }
    public int Break { get; set; }
}
