using System.Globalization;
using System.Reflection;
using Microsoft.Data.Sqlite;

namespace Tarnwick.Services.Api;

/// <summary>The database. Statements take their values only as parameters, so nothing can be injected.</summary>
sealed class ApiStore : IDisposable
{
    /// <summary>Dates as the database and replies write them.</summary>
    public const string DateFormat = "yyyy-MM-dd HH:mm:ss";

    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> commands = [];

    /// <summary>Shows other programs with the same database that this one is running. The system deletes the file however this program ends.</summary>
    readonly FileStream sign;

    public ApiStore(string file)
    {
        // The file holds sign-in keys and phone numbers.
        if (!File.Exists(file))
        {
            var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
            if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            using var made = new FileStream(file, options);
        }
        sign = new($"{Path.GetFullPath(file)}.{Guid.NewGuid():n}.open", FileMode.CreateNew, FileAccess.ReadWrite, FileShare.None, 1, FileOptions.DeleteOnClose);
        connection = new(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, ForeignKeys = true }.ToString());
        connection.Open();
        Run($"PRAGMA journal_mode = WAL");
        // Phones forget a payment once they are told that it is booked, so the booking must survive a power cut.
        Run($"PRAGMA synchronous = FULL");
        Within(() =>
        {
            foreach (var (number, step) in Schema.Steps.Index().Skip(First<int>($"PRAGMA user_version")))
            {
                using var schema = connection.CreateCommand();
                // The semicolon is for a step without its last one.
                schema.CommandText = string.Create(CultureInfo.InvariantCulture, $"{step}\n;PRAGMA user_version = {number + 1};");
                schema.ExecuteNonQuery();
            }
        });
    }

    /// <summary>Whether no other program uses the database: only then can unfinished work in it be ended.</summary>
    public bool IsOurs => !Directory.EnumerateFiles(Path.GetDirectoryName(sign.Name)!, $"{Path.GetFileName(connection.DataSource)}.*.open")
        .Any(other => other != sign.Name && IsHeld(other));

    static bool IsHeld(string sign)
    {
        try
        {
            // Deletes the file that a killed program has left.
            using var left = new FileStream(sign, FileMode.Open, FileAccess.ReadWrite, FileShare.None, 1, FileOptions.DeleteOnClose);
            return false;
        }
        catch (FileNotFoundException) { return false; }
        catch (IOException) { return true; }
    }

    /// <summary>Runs work in one transaction. Other programs may write to the same file before or after it.</summary>
    public void Within(Action work)
    {
        Run($"BEGIN IMMEDIATE");
        try { work(); }
        catch (Refusal refusal) when (refusal.KeepsChanges)
        {
            Run($"COMMIT");
            throw;
        }
        catch
        {
            Run($"ROLLBACK");
            throw;
        }
        Run($"COMMIT");
    }

    /// <summary>Runs a statement; returns the number of changed rows.</summary>
    public int Run(FormattableString sql) => Command(sql).ExecuteNonQuery();

    /// <summary>Runs an INSERT; returns the new row's id.</summary>
    public long Add(FormattableString sql)
    {
        Run(sql);
        return First<long>($"SELECT last_insert_rowid()");
    }

    /// <summary>The first row, or the default value.</summary>
    public T? First<T>(FormattableString sql) => All<T>(sql) is [var first, ..] ? first : default;

    /// <summary>Rows as values if there is one column, otherwise as tuples or records with a parameter for each column.</summary>
    public List<T> All<T>(FormattableString sql)
    {
        var isNew = !commands.ContainsKey(sql.Format);
        using var rows = Command(sql).ExecuteReader();
        if (isNew) Rows<T>.Check(rows);
        var found = new List<T>();
        while (rows.Read()) found.Add((T)Rows<T>.Read(rows)!);
        return found;
    }

    SqliteCommand Command(FormattableString sql)
    {
        if (!commands.TryGetValue(sql.Format, out var command))
        {
            command = commands[sql.Format] = connection.CreateCommand();
            var names = Enumerable.Range(0, sql.ArgumentCount).Select(static i => string.Create(CultureInfo.InvariantCulture, $"@{i}")).ToArray();
            command.CommandText = string.Format(CultureInfo.InvariantCulture, sql.Format, names);
            foreach (var name in names) command.Parameters.Add(new SqliteParameter(name, null));
        }
        for (var i = 0; i < sql.ArgumentCount; i++)
            command.Parameters[i].Value = sql.GetArgument(i) switch
            {
                null => DBNull.Value,
                DateTime date => date.ToString(DateFormat, CultureInfo.InvariantCulture),
                var value => value,
            };
        return command;
    }

    public void Dispose()
    {
        foreach (var command in commands.Values) command.Dispose();
        connection.Dispose();
        sign.Dispose();
    }

    static class Rows<T>
    {
        static readonly Type type = Nullable.GetUnderlyingType(typeof(T)) ?? typeof(T);
        static readonly ConstructorInfo? maker = type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(DateTime)
            ? null
            : type.GetConstructors().MaxBy(static maker => maker.GetParameters().Length);
        static readonly Type[] columns = [.. maker?.GetParameters().Select(static column => column.ParameterType) ?? [type]];

        static readonly string[] names = [.. maker?.GetParameters().Select(static column => column.Name!) ?? []];

        /// <summary>
        /// Columns fill a record's parameters by position. Fails if a column has the name of another parameter, because its value would be taken for that one.
        /// </summary>
        public static void Check(SqliteDataReader row)
        {
            for (var i = 0; i < names.Length; i++)
            {
                var column = row.GetName(i).Replace("_", "", StringComparison.Ordinal);
                if (!names[i].Equals(column, StringComparison.OrdinalIgnoreCase) && names.Contains(column, StringComparer.OrdinalIgnoreCase))
                    throw new InvalidOperationException($"The column \"{row.GetName(i)}\" would be read as \"{names[i]}\" of {type.Name}.");
            }
        }

        public static object? Read(SqliteDataReader row)
        {
            if (maker is null) return Value(row, 0, type);
            var values = new object?[columns.Length];
            for (var i = 0; i < values.Length; i++) values[i] = Value(row, i, Nullable.GetUnderlyingType(columns[i]) ?? columns[i]);
            return maker.Invoke(values);
        }

        static object? Value(SqliteDataReader row, int column, Type type) =>
            row.IsDBNull(column) ? null
            : type == typeof(string) ? row.GetString(column)
            : type == typeof(int) ? row.GetInt32(column)
            : type == typeof(long) ? row.GetInt64(column)
            : type == typeof(double) ? row.GetDouble(column)
            : type == typeof(bool) ? row.GetInt64(column) != 0
            : type.IsEnum ? Enum.ToObject(type, row.GetInt64(column))
            : type == typeof(byte[]) ? row.GetFieldValue<byte[]>(column)
            : type == typeof(DateTime) ? DateTime.ParseExact(row.GetString(column), DateFormat, CultureInfo.InvariantCulture)
            : throw new NotSupportedException($"No column holds a {type.Name}.");
    }
}
