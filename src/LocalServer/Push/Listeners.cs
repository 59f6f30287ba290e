using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.WebSockets;
using System.Threading;
using System.Threading.Tasks;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Push;

/// <summary>The open lines of one push channel, by the player at their other end.</summary>
internal abstract class Listeners(Database database)
{
    /// <summary>Lines of one player: so many devices, and some that have not noticed yet that theirs broke.</summary>
    private const int MostOfPlayer = 8;

    private readonly List<(string Player, string Session, Line Line)> _lines = [];
    private readonly Lock _gate = new();

    /// <summary>Reaches the player once the running transaction is stored.</summary>
    public void Send(string player, byte[] frame) => database.AfterCommit(() => LinesOf(player).ForEach(line => line.Send(frame)));

    public bool Hears(string player) => LinesOf(player).Count > 0;

    /// <summary>How many are here, each once.</summary>
    public int CountPlayers()
    {
        lock (_gate)
        {
            return _lines.DistinctBy(static entry => entry.Player).Count();
        }
    }

    /// <summary>Breaks the lines of one player, or of all. Returns how many.</summary>
    public int Cut(string? player)
    {
        var lines = LinesOf(player);
        foreach (var line in lines)
        {
            Forget(line);
            line.Cut();
        }

        return lines.Count;
    }

    /// <param name="session">Tells the devices of one player apart.</param>
    public async Task Serve(string player, string session, Func<Task<WebSocket>> open, CancellationToken stopping)
    {
        var line = new Line();
        Line? oldest = null;
        lock (_gate)
        {
            if (_lines.Count(entry => entry.Player == player) >= MostOfPlayer)
            {
                oldest = _lines.Find(entry => entry.Player == player).Line;
            }

            _lines.Add((player, session, line));
        }

        if (oldest != null)
        {
            Forget(oldest);
            oldest.Cut();
        }

        try
        {
            using var socket = await open();
            await line.Serve(socket, stopping);
        }
        finally
        {
            Forget(line);
            line.End();
        }
    }

    /// <summary>Whether the player has another device here than the one of this session.</summary>
    public bool HearsElsewhere(string player, string session) => LinesOf(player, session).Count > 0;

    protected void SendElsewhere(string player, string session, byte[] frame) =>
        database.AfterCommit(() => LinesOf(player, session).ForEach(line => line.Send(frame)));

    /// <summary>Whether the device of this session is here.</summary>
    protected bool HearsAt(string session) => LinesAt(session).Count > 0;

    protected void SendTo(string session, byte[] frame) => database.AfterCommit(() => LinesAt(session).ForEach(line => line.Send(frame)));

    /// <summary>The player's last line has ended, and no new one opens before this returns.</summary>
    protected virtual void Left(string player)
    {
    }

    private void Forget(Line line)
    {
        lock (_gate)
        {
            var player = _lines.Find(entry => entry.Line == line).Player;
            if (_lines.RemoveAll(entry => entry.Line == line) > 0 && !_lines.Exists(entry => entry.Player == player))
            {
                Left(player);
            }
        }
    }

    private List<Line> LinesAt(string session)
    {
        lock (_gate)
        {
            return _lines.Where(entry => entry.Session == session).Select(entry => entry.Line).ToList();
        }
    }

    /// <param name="player">Null for all.</param>
    /// <param name="butNot">A session that is left out.</param>
    private List<Line> LinesOf(string? player, string? butNot = null)
    {
        lock (_gate)
        {
            return _lines.Where(entry => (player == null || entry.Player == player) && entry.Session != butNot).Select(entry => entry.Line).ToList();
        }
    }
}
