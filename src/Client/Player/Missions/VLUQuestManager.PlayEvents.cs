namespace Velmora;

// The missions of events.
partial class VLUQuestManager
{
    public void InitTickerMarigo() { }
    public void UpdateMableTicker() { }
}
