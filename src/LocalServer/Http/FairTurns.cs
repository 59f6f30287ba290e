using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;

namespace Orvex.LocalServer.Http;

/// <summary>
/// Lets in a few at a time. The next turn is by turns that of whoever has waited longest, and of the place that has had least: however many ask from one place, the others hardly notice it,
/// and however many places somebody makes up, everybody gets in.
/// </summary>
internal sealed class FairTurns(int atOnce, TimeProvider clock)
{
    /// <summary>Then all are forgotten: places can be made up.</summary>
    private const int MostPlaces = 10_000;

    private readonly Lock _gate = new();
    private readonly Dictionary<string, Place> _places = [];

    /// <summary>In the order in which they came.</summary>
    private readonly List<Guest> _row = [];

    private int _inside;
    private double _least;
    private bool _isLeastsTurn;

    /// <summary>How many wait for their turn or have it.</summary>
    public int Count
    {
        get
        {
            lock (_gate)
            {
                return _row.Count + _inside;
            }
        }
    }

    /// <inheritdoc cref="Run{T}(string, Func{Task{T}}, CancellationToken)"/>
    public Task<T> Run<T>(string place, Func<T> work, CancellationToken gone) => Run(place, () => Task.FromResult(work()), gone);

    /// <param name="place">From where somebody asks. There, the first comes first.</param>
    /// <param name="work">It doesn't come back here.</param>
    /// <param name="gone">Whoever hangs up leaves the row.</param>
    public async Task<T> Run<T>(string place, Func<Task<T>> work, CancellationToken gone)
    {
        var guest = Come(place);
        try
        {
            await guest.Turn.Task.WaitAsync(gone);
            return await work();
        }
        finally
        {
            Go(guest);
        }
    }

    private Guest Come(string name)
    {
        lock (_gate)
        {
            if (!_places.TryGetValue(name, out var place))
            {
                if (_places.Count == MostPlaces)
                {
                    _places.Clear();
                }

                _places.Add(name, place = new Place());
            }

            // Who come together while nobody else waits get in as they came.
            _isLeastsTurn &= _row.Count > 0;

            // Whoever is new or was away has nothing to catch up.
            place.Had = Math.Max(place.Had, _least);
            var guest = new Guest(place);
            _row.Add(guest);
            LetIn();
            return guest;
        }
    }

    private void Go(Guest guest)
    {
        lock (_gate)
        {
            // Whoever has hung up may have got his turn at the same moment: then it has to go on.
            if (!guest.Turn.Task.IsCompleted)
            {
                _row.Remove(guest);
                return;
            }

            _inside--;
            guest.Place.Had += clock.GetElapsedTime(guest.Began).TotalMilliseconds;
            LetIn();
            if (_inside == 0)
            {
                // What anybody had while nobody waited has cost nobody anything.
                _places.Clear();
                _least = 0;
            }
        }
    }

    private void LetIn()
    {
        if (_inside == atOnce || _row.Count == 0)
        {
            return;
        }

        var next = Next();
        _row.Remove(next);
        _inside++;

        // Also a turn that takes no time is one.
        next.Place.Had++;
        next.Began = clock.GetTimestamp();
        next.Turn.SetResult();
    }

    private Guest Next()
    {
        // Of several, the one who came last: before him is the crowd that has waited for long.
        var place = _row[0].Place;
        foreach (var guest in _row)
        {
            place = guest.Place.Had <= place.Had ? guest.Place : place;
        }

        _least = place.Had;
        var (first, least) = (_row[0], _row.Find(guest => guest.Place == place)!);
        if (first == least)
        {
            return first;
        }

        // Changes only where there was a choice: otherwise two players would get in in an order that nobody can foretell.
        (var next, _isLeastsTurn) = (_isLeastsTurn ? least : first, !_isLeastsTurn);
        return next;
    }

    private sealed class Place
    {
        /// <summary>Turns, and the milliseconds that they took.</summary>
        public double Had { get; set; }
    }

    private sealed class Guest(Place place)
    {
        public Place Place { get; } = place;

        public TaskCompletionSource Turn { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public long Began { get; set; }
    }
}
