using Orrik.Foundation;

namespace Velmora;

/// <summary>Remembers which notices about new content the player has seen in the lobby.</summary>
public sealed class NewContentsState : PersistentState
{
    public List<int> AlreadyShowId
    {
        get;
        set => field = value ?? [];
    } = [];

    public bool GetId(int id) => AlreadyShowId.Contains(id);

    public void SetId(int id)
    {
        if (GetId(id))
            return;
        AlreadyShowId.Add(id);
        Save();
    }
}
