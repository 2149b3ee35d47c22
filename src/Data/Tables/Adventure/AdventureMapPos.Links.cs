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
        for (int i = 0; i < texts.Length; i++)
            if (!int.TryParse(texts[i], out LinkedStageIdArr[i]))
                return false;
        return true;
    }
}
