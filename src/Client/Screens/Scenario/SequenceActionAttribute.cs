namespace Velmora;

/// <summary>
/// A method of the story's player that does what a row of a script asks for. Its parameters take the row's cells in
/// their order, as text or as numbers; one with a default value may stay without a cell that fits, and a
/// <see cref="Data.SequenceInfo"/> is the row itself. The script waits for the iterator that it answers, if any.
/// </summary>
/// <example><code>
/// [SequenceAction("WAIT_FOR_SCENE")]
/// static IEnumerator&lt;object?&gt; ActionWaitForScene(int sceneId)
/// </code></example>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class SequenceActionAttribute(string action) : Attribute
{
    public string Action => action;
}
