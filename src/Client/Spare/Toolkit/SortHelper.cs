namespace Velmora;

/// <summary>Compares items by criteria that can change at any time.</summary>
public class SortHelper
{
    public enum SortType
    {
        None,
        InvenId,
        Level,
        Class,
        Element,
    }

    public enum ExceptionSortType
    {
        None,
        SelectClass,
        SkillId,
    }

    public class SortInfoBase
    {
        public SortType SortType { get; set; }
        public ExceptionSortType ExceptionSortType { get; set; }
        public bool Reverse { get; set; }
    }

    /// <summary>Compares two numbers for a descending order.</summary>
    public static int Sort(int x, int y) => y.CompareTo(x);

    /// <summary>Compares two values so that a certain value comes first. All others are equal.</summary>
    public static int Sort<T>(T value, T x, T y)
    {
        var comparer = EqualityComparer<T>.Default;
        if (comparer.Equals(x, y))
            return 0;
        if (comparer.Equals(x, value))
            return -1;
        return comparer.Equals(y, value) ? 1 : 0;
    }

    /// <summary>
    /// Compares items with the functions for the current criterion. If an exceptional criterion is set, it has
    /// priority.
    /// </summary>
    public class SortImpt<T>
    {
        readonly Dictionary<SortType, List<Comparison<T>>> sortDictionary = Enum.GetValues<SortType>()
            .ToDictionary(static type => type, static _ => new List<Comparison<T>>());
        readonly Dictionary<ExceptionSortType, Func<SortInfoBase, T, T, int>> excSortDictionary = [];
        SortInfoBase? sortInfoBase;

        public void SetSortInfo(SortInfoBase info) => sortInfoBase = info;

        public void AddSortDictionary(SortType type, Comparison<T> function) => sortDictionary[type].Add(function);

        public void AddExcSortDictionary(ExceptionSortType type, Func<SortInfoBase, T, T, int> function) =>
            excSortDictionary[type] = function;

        public int ExecuteSort(T left, T right)
        {
            if (sortInfoBase is not { } info)
                return 0;
            if (info.ExceptionSortType != ExceptionSortType.None)
            {
                int result = excSortDictionary[info.ExceptionSortType](info, left, right);
                if (result != 0)
                    return result;
            }
            if (info.SortType == SortType.None)
                return 0;
            foreach (var function in sortDictionary[info.SortType])
            {
                int result = function(left, right);
                if (result != 0)
                    return result;
            }
            return 0;
        }
    }
}
