using Microsoft.Data.Sqlite;

namespace Solvira.Server;

/// <summary>The server's memory: one SQLite file, spoken to in plain SQL.</summary>
internal sealed class Database : IDisposable
{
    private readonly SqliteConnection _connection;
    private readonly Dictionary<string, SqliteCommand> _statements = [];

    public Database(string file)
    {
        _connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            _connection.Open();
            // Commits reach the disk before they are answered, but only the log: the file itself follows when there is time.
            Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA foreign_keys = ON; PRAGMA busy_timeout = 5000;");
            if (Value<string>($"PRAGMA quick_check(1)") is var state and not "ok")
                throw new DamagedDatabaseException(file, state ?? "it can't be checked.");
            Schema.Update(this);
        }
        catch (SqliteException error)
        {
            Dispose();
            if (error.SqliteErrorCode is SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB)
                throw new DamagedDatabaseException(file, error.Message, error);
            throw new IOException($"The saved game {file} cannot be opened: {error.Message}", error);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Writes all that is committed into a new file.</summary>
    public void CopyTo(string file)
    {
        using var copy = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        copy.Open();
        _connection.BackupDatabase(copy);
    }

    /// <summary>Runs fixed statements of the program, several at once.</summary>
    public void Run(string script)
    {
        using SqliteCommand command = _connection.CreateCommand();
        command.CommandText = script;
        command.ExecuteNonQuery();
    }

    /// <summary>Runs a statement and says how many rows it changed.</summary>
    public int Execute(Sql sql) => Prepare(sql).ExecuteNonQuery();

    /// <summary>The single value of the first row, or the default when there is none.</summary>
    public T? Value<T>(Sql sql) => First(sql, static row => row.IsDBNull(0) ? default : row.GetFieldValue<T>(0));

    /// <summary>The first row, or the default when there is none.</summary>
    public T? First<T>(Sql sql, Func<SqliteDataReader, T> read)
    {
        using SqliteDataReader rows = Prepare(sql).ExecuteReader();
        return rows.Read() ? read(rows) : default;
    }

    public List<T> List<T>(Sql sql, Func<SqliteDataReader, T> read)
    {
        using SqliteDataReader rows = Prepare(sql).ExecuteReader();
        List<T> list = [];
        while (rows.Read())
            list.Add(read(rows));
        return list;
    }

    public void Dispose()
    {
        foreach (SqliteCommand statement in _statements.Values)
            statement.Dispose();
        _connection.Dispose();
    }

    private SqliteCommand Prepare(Sql sql)
    {
        string text = sql.Text;
        if (!_statements.TryGetValue(text, out SqliteCommand? statement))
        {
            _statements[text] = statement = _connection.CreateCommand();
            statement.CommandText = text;
            for (int i = 0; i < sql.Values.Count; i++)
                statement.Parameters.Add(new SqliteParameter { ParameterName = "$" + i });
            statement.Prepare();
        }

        for (int i = 0; i < sql.Values.Count; i++)
            statement.Parameters[i].Value = sql.Values[i];
        return statement;
    }
}
