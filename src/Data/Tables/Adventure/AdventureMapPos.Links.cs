namespace Velmora.Data;

partial class AdventureMapPos
{
    /// <summary>
    /// Parses the IDs of the linked stages, such as "3|5|8". Returns false if one of them is not a number. A stage that
    /// names no links can still be reached: it is enough that the other stage names the link.
    /// </summary>
    internal bool Init()
    {
        var texts = LinkedStageIdStr.Split('|', StringSplitOptions.RemoveEmptyEntries);
        LinkedStageIdArr = new int[texts.Length];
        return texts.Index().All(piece => int.TryParse(piece.Item, out LinkedStageIdArr[piece.Index]));
    }
}
