using System.Globalization;
using System.Reflection;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Executes the actions of scripts by their names. Each action is a method of <see cref="ScenarioPlayer"/> with a
/// <see cref="SequenceActionAttribute"/>.
/// </summary>
static class SequenceActions
{
    const BindingFlags Methods =
        BindingFlags.Static
        | BindingFlags.Instance
        | BindingFlags.Public
        | BindingFlags.NonPublic
        | BindingFlags.DeclaredOnly;

    static readonly Dictionary<string, MethodInfo> methodsByAction = (
        from method in typeof(ScenarioPlayer).GetMethods(Methods)
        from action in method.GetCustomAttributes<SequenceActionAttribute>()
        select (action.Action, method)
    ).ToDictionary();

    public static IReadOnlyCollection<string> Names => methodsByAction.Keys;

    /// <summary>
    /// Starts the action of a row. Does nothing if a cell is invalid. Returns the iterator for which the script has to
    /// wait, or null.
    /// </summary>
    public static IEnumerator<object?>? Start(ScenarioPlayer player, SequenceInfo row)
    {
        var method = methodsByAction[row.Action];
        var cells = new Queue<string>([row.Param1, row.Param2, row.Param3]);
        object?[] values =
        [
            .. method
                .GetParameters()
                .Select(parameter =>
                    parameter.ParameterType == typeof(SequenceInfo) ? row : ParseCell(parameter, cells.Dequeue())
                ),
        ];
        if (values.Contains(null))
            return null;
        return method.Invoke(player, BindingFlags.DoNotWrapExceptions, null, values, null) as IEnumerator<object?>;
    }

    static object? ParseCell(ParameterInfo parameter, string cell)
    {
        if (parameter.ParameterType == typeof(string))
            return cell;
        if (parameter.ParameterType == typeof(int))
        {
            if (int.TryParse(cell, CultureInfo.InvariantCulture, out int integer))
                return integer;
        }
        else if (
            float.TryParse(cell, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
            && float.IsFinite(number)
        )
            return number;
        return parameter.HasDefaultValue ? parameter.DefaultValue : null;
    }
}
