namespace Velmora;

/// <summary>
/// Marks a method of <see cref="ScenarioPlayer"/> that executes an action of scripts. The parameters receive the cells
/// of the row in order, as texts or numbers. A <see cref="Data.SequenceInfo"/> receives the whole row. If a cell is not
/// a valid number, the default value of the parameter is used; without one, the row is skipped. If the method returns
/// an iterator, the script waits for its end.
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
