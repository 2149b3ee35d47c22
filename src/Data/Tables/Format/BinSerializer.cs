namespace Velmora.Data;

/// <summary>
/// Reads and writes the binary form of a table: its schema, the number of records, and the encrypted records.
/// </summary>
public static class BinSerializer
{
    /// <summary>Minimum number of records for which compiling a reader saves time.</summary>
    const int MinCompiledCount = 20_000;

    /// <summary>
    /// Reads all records, or returns null if the schema shows that the table was written for other columns. Decrypts
    /// the records within the buffer of the stream.
    /// </summary>
    public static List<T>? DeserializeList<T>(BufferStream stream)
        where T : class, new()
    {
        var format = RecordFormat<T>.Instance;
        if (!ReadAndCheckSchema(stream, format.Schema))
            return null;
        VarInt.ReadVarInt(stream, out int count);
        if (count < 0 || count > stream.Remaining.Length / format.MinSize)
            throw new InvalidDataException($"The number of records, {count}, doesn't fit the size of the table.");

        TableMask.Apply(stream.Remaining, count);
        var records = new List<T>(count);
        var readRecord = count < MinCompiledCount ? format.Read : format.CompiledReader;
        for (int i = 0; i < count; i++)
            records.Add(readRecord(stream));
        return records;
    }

    public static void SerializeList<T>(BufferStream stream, IReadOnlyCollection<T> records)
        where T : class, new()
    {
        var format = RecordFormat<T>.Instance;
        WriteSchema(stream, format.Schema);
        VarInt.WriteVarInt(stream, records.Count);
        int start = stream.Pointer;
        foreach (var record in records)
            format.Write(stream, record);
        TableMask.Apply(stream.Bytes.AsSpan(start..stream.Pointer), records.Count);
    }

    public static bool ReadAndCheckSchema(BufferStream stream, SchemaDefinition[] schemaList)
    {
        if (stream.ReadU16() != schemaList.Length)
            return false;
        foreach (var entry in schemaList)
            if (new SchemaDefinition(stream.ReadU32(), stream.ReadU32()) != entry)
                return false;
        return true;
    }

    public static void WriteSchema(BufferStream stream, SchemaDefinition[] schemaList)
    {
        stream.WriteU16((ushort)schemaList.Length);
        foreach (var entry in schemaList)
        {
            stream.WriteU32(entry.NameHash);
            stream.WriteU32(entry.TypeHash);
        }
    }
}
