using System.Text;
using Orrik.Host;
using static Velmora.Data.QFLU;

namespace Velmora.Data;

partial class QFL
{
    /// <summary>The files of one load request, in the order of the request. They arrive one by one.</summary>
    public sealed class Result(Action<Result>? callback)
    {
        readonly List<Data> datas = [];
        int remaining;

        public IReadOnlyList<Data> Datas => datas;
        public int Count => datas.Count;
        public Data this[int index] => datas[index];
        public bool IsDone { get; private set; }

        /// <summary>
        /// Whether the request was canceled. Pending loads then stop, and the callback is not called.
        /// </summary>
        public bool IsCanceled { get; private set; }

        public void Cancel() => IsCanceled = true;

        public void Add(PATH_T root, RES_T type, string subPath)
        {
            datas.Add(new(datas.Count, root, type, subPath));
            remaining++;
        }

        /// <summary>
        /// Stores the content of a file, or null if it could not be loaded. The last file completes the request.
        /// </summary>
        public void Complete(int index, object? raw)
        {
            datas[index].Raw = raw;
            remaining--;
            if (remaining > 0 || IsDone)
                return;
            IsDone = true;
            callback?.Invoke(this);
        }
    }

    /// <summary>One requested file: its location and its content.</summary>
    public sealed class Data(int idx, PATH_T root, RES_T type, string subPath)
    {
        public int Idx => idx;
        public PATH_T RootType { get; internal set; } = root;
        public RES_T ResourceType => type;
        public string SubPath { get; internal set; } = subPath;

        /// <summary>Overrides the path that results from the root and the sub-path.</summary>
        public string? CustomPath { get; set; }

        /// <summary>Overrides the URL that results from the root and the sub-path.</summary>
        public string? CustomUrl { get; set; }

        public string Path => string.IsNullOrEmpty(CustomPath) ? MakePath(RootType, SubPath) : CustomPath;
        public string Url => string.IsNullOrEmpty(CustomUrl) ? MakeUrl(RootType, SubPath) : CustomUrl;

        /// <summary>
        /// The content: a byte array, a texture or a bundle. Null until the file is loaded, and if it could not be
        /// loaded.
        /// </summary>
        public object? Raw { get; internal set; }

        public bool IsSucceed => Raw != null;
        public byte[]? Bytes => (byte[]?)Raw;
        public Texture? Texture => (Texture?)Raw;
        public Bundle? Bundle => (Bundle?)Raw;

        /// <summary>
        /// The file as UTF-8 text without its first three bytes. All files that are read this way start with a byte
        /// order mark.
        /// </summary>
        public string? Utf8WithoutBom => Bytes is { } bytes ? Encoding.UTF8.GetString(bytes.AsSpan(3)) : null;
    }
}
