using System.Text;
using Orrik.Host;
using static Velmora.Data.QFLU;

namespace Velmora.Data;

partial class QFL
{
    /// <summary>The files of one request, in its order. They fill in one by one.</summary>
    public sealed class Result(Action<Result>? callback)
    {
        readonly List<Data> datas = [];
        int remaining;

        public IReadOnlyList<Data> Datas => datas;
        public int Count => datas.Count;
        public Data this[int index] => datas[index];
        public bool IsDone { get; private set; }

        /// <summary>Loads on their way end, and nobody is called.</summary>
        public bool IsCanceled { get; private set; }

        public void Cancel() => IsCanceled = true;

        public void Add(PATH_T root, RES_T type, string subPath)
        {
            datas.Add(new(datas.Count, root, type, subPath));
            remaining++;
        }

        /// <summary>An entry has come, or null when it can't be had.</summary>
        public void Complete(int index, object? raw)
        {
            datas[index].Raw = raw;
            if (--remaining > 0 || IsDone)
                return;
            IsDone = true;
            callback?.Invoke(this);
        }
    }

    /// <summary>One file: where it is looked for, and what came.</summary>
    public sealed class Data(int idx, PATH_T root, RES_T type, string subPath)
    {
        public int Idx => idx;
        public PATH_T RootType { get; internal set; } = root;
        public RES_T ResourceType => type;
        public string SubPath { get; internal set; } = subPath;

        /// <summary>In place of the path that root and sub-path give.</summary>
        public string? CustomPath { get; set; }
        public string? CustomUrl { get; set; }

        public string Path => string.IsNullOrEmpty(CustomPath) ? MakePath(RootType, SubPath) : CustomPath;
        public string Url => string.IsNullOrEmpty(CustomUrl) ? MakeUrl(RootType, SubPath) : CustomUrl;

        /// <summary>Bytes, a picture or a bundle; null until it has come, and when it can't be had.</summary>
        public object? Raw { get; internal set; }

        public bool IsSucceed => Raw != null;
        public byte[]? Bytes => (byte[]?)Raw;
        public Texture? Texture => (Texture?)Raw;
        public Bundle? Bundle => (Bundle?)Raw;

        /// <summary>
        /// The text behind the first three bytes, which are the mark of UTF-8 in all files that are read this way.
        /// </summary>
        public string? Utf8WithoutBom => Bytes is { } bytes ? Encoding.UTF8.GetString(bytes.AsSpan(3)) : null;
    }
}
