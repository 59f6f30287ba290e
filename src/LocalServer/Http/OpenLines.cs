using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Connections;

namespace Orvex.LocalServer.Http;

/// <summary>
/// The connections that can ask something. Any program of the machine can open them without a key, and each is a file: without a limit the server would run out of them. A limit that keeps
/// new ones out would shut the door to players, so an old one that does nothing makes room. Lines for pushes are counted apart: each player has a few, and whoever has most makes room.
/// </summary>
internal sealed class OpenLines
{
    public const int Most = 1000;
    public const int MostListeners = 2000;

    private readonly Dictionary<string, Entry> _lines = [];
    private readonly Dictionary<string, Listener> _listeners = [];
    private readonly Lock _gate = new();
    private long _turns;

    /// <summary>In the order in which they make room.</summary>
    private enum State
    {
        /// <summary>The server waits for a question or the rest of it, or until somebody takes the answer. For a client that takes a moment, so the oldest such line is nobody's who plays.</summary>
        KeepsWaiting,
        Rests,
        Waits,
    }

    public async Task Hold(ConnectionContext line, ConnectionDelegate serve)
    {
        Enter(line)?.Abort();
        try
        {
            await serve(line);
        }
        finally
        {
            lock (_gate)
            {
                _lines.Remove(line.ConnectionId);
                _listeners.Remove(line.ConnectionId);
            }
        }
    }

    public void KeepsWaiting(string line) => Change(line, State.KeepsWaiting);

    /// <summary>Somebody has asked on the line, and the answer is being worked out.</summary>
    public void Waits(string line) => Change(line, State.Waits);

    public void Rests(string line) => Change(line, State.Rests);

    /// <summary>From now on the line is one for pushes.</summary>
    /// <param name="line">It may have had to make room meanwhile: then it is none any more.</param>
    /// <param name="place">Whose it is. When there are too many, whoever has most loses the oldest.</param>
    public void Listens(string line, string place)
    {
        ConnectionContext? oldest = null;
        lock (_gate)
        {
            if (!_lines.Remove(line, out var entry))
            {
                return;
            }

            if (_listeners.Count == MostListeners)
            {
                oldest = _listeners.Values.GroupBy(static other => other.Place).MaxBy(static lines => lines.Count())!.MinBy(static other => other.Since).Line;
                _listeners.Remove(oldest.ConnectionId);
            }

            _listeners.Add(line, new Listener(entry.Line, place, _turns++));
        }

        oldest?.Abort();
    }

    /// <returns>The line that has to go for it; null while there is room.</returns>
    private ConnectionContext? Enter(ConnectionContext line)
    {
        lock (_gate)
        {
            var idlest = _lines.Count < Most ? null : _lines.Values.MinBy(static other => (other.State, other.Since))!.Line;
            if (idlest != null)
            {
                _lines.Remove(idlest.ConnectionId);
            }

            _lines.Add(line.ConnectionId, new Entry(line, State.KeepsWaiting, _turns++));
            return idlest;
        }
    }

    private void Change(string line, State state)
    {
        lock (_gate)
        {
            if (_lines.TryGetValue(line, out var entry))
            {
                _lines[line] = entry with { State = state, Since = _turns++ };
            }
        }
    }

    private readonly record struct Listener(ConnectionContext Line, string Place, long Since);

    private readonly record struct Entry(ConnectionContext Line, State State, long Since);
}
