using System.Collections.Concurrent;

namespace Solvira.Server;

/// <summary>
/// The one thread that touches the database. Work is done in the order in which it comes, so no two requests ever meet
/// halfway. What comes close together is written to the disk together, and only then answered: a thousand players
/// cost few disk accesses, and nobody is told what a crash could undo.
/// </summary>
internal sealed class DatabaseThread : IDisposable
{
    /// <summary>Bounds how long the first of a batch waits for the last.</summary>
    private const int LargestBatch = 64;

    private readonly BlockingCollection<Work> _waiting = [];
    private readonly string _file;
    private readonly Database _database;
    private readonly Thread _thread;

    public DatabaseThread(string file)
    {
        _file = file;
        _database = SavedGame.Open(file, out Loss? loss);
        Loss = loss;
        _thread = new Thread(Run) { Name = "Database", IsBackground = true };
        _thread.Start();
    }

    /// <summary>What was damaged when the database was opened.</summary>
    public Loss? Loss { get; }

    /// <summary>Does something with the database. If it fails, it has changed nothing.</summary>
    public Task<T> Do<T>(Func<Database, T> work)
    {
        var item = new Work<T>(work);
        _waiting.Add(item);
        return item.Answer;
    }

    /// <summary>Finishes what is waiting, then closes the database.</summary>
    public void Dispose()
    {
        _waiting.CompleteAdding();
        _thread.Join();
        SavedGame.Copy(_database, _file);
        _database.Dispose();
        _waiting.Dispose();
    }

    private void Run()
    {
        List<Work> batch = [];
        foreach (Work first in _waiting.GetConsumingEnumerable())
        {
            batch.Add(first);
            while (batch.Count < LargestBatch && _waiting.TryTake(out Work? next))
                batch.Add(next);
            Exception? failure = Commit(batch);
            foreach (Work work in batch)
                work.Finish(failure);
            batch.Clear();
            if (SavedGame.IsCopyDue(_file))
                SavedGame.Copy(_database, _file);
        }
    }

    private Exception? Commit(List<Work> batch)
    {
        try
        {
            _database.Execute($"BEGIN IMMEDIATE");
            foreach (Work work in batch)
                work.Do(_database);
            _database.Execute($"COMMIT");
            return null;
        }
        catch (Exception error)
        {
            // A full disk, for example. All of the batch is undone and told so.
            TryRollBack();
            return error;
        }
    }

    private void TryRollBack()
    {
        try
        {
            _database.Execute($"ROLLBACK");
        }
        catch (Microsoft.Data.Sqlite.SqliteException)
        {
            // The failure has ended the transaction already.
        }
    }

    private abstract class Work
    {
        public abstract void Do(Database database);

        public abstract void Finish(Exception? failure);
    }

    private sealed class Work<T>(Func<Database, T> work) : Work
    {
        private readonly TaskCompletionSource<T> _answer = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private T? _result;
        private Exception? _error;

        public Task<T> Answer => _answer.Task;

        public override void Do(Database database)
        {
            database.Execute($"SAVEPOINT work");
            try
            {
                _result = work(database);
            }
            catch (Exception error)
            {
                _error = error;
                database.Execute($"ROLLBACK TO work");
            }

            database.Execute($"RELEASE work");
        }

        public override void Finish(Exception? failure)
        {
            if ((_error ?? failure) is { } error)
                _answer.SetException(error);
            else
                _answer.SetResult(_result!);
        }
    }
}
