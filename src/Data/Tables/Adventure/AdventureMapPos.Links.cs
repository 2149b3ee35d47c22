namespace Velmora.Data;

partial class AdventureMapPos
{
    /// <summary>Reads the stages that one can go on to, written "3|5|8"; false when they are no numbers.</summary>
    internal bool Init()
    {
        var texts = LinkedStageIdStr.Split('|', StringSplitOptions.RemoveEmptyEntries); // a way may be named at its other end
        LinkedStageIdArr = new int[texts.Length];
        return texts.Index().All(piece => int.TryParse(piece.Item, out LinkedStageIdArr[piece.Index]));
    }
}
