using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;

namespace Orvex.LocalServer.Accounts;

/// <summary>
/// Compares passwords with their hashes, and hashes new ones. For those that people choose this is slow on purpose, so it comes before a request's
/// transaction. Whoever guesses has to wait longer each time, and so does everybody who types the password in the same kind of place.
/// </summary>
internal sealed class Passwords(ServerClock clock)
{
    private const int FreeTries = 5;

    private static readonly TimeSpan s_firstWait = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan s_longestWait = TimeSpan.FromMinutes(5);
    private static readonly TimeSpan s_remembered = TimeSpan.FromHours(1);

    // By the stored hash, which no two have in common. What was guessed is forgotten when the server ends.
    private readonly Dictionary<(string Hash, Origin Origin), Guesses> _guessed = [];

    /// <summary>Whoever takes one may be slow. The others have the rest of the machine.</summary>
    public SemaphoreSlim Turns { get; } = new(2);

    /// <param name="password">As it was typed.</param>
    /// <param name="hash">What is stored; null when nobody bears the name.</param>
    /// <param name="origin">Where it was typed.</param>
    /// <param name="gone">The caller needs no answer any more.</param>
    public async Task<Proof> Try(string password, string? hash, Origin origin, CancellationToken gone)
    {
        if (hash == null || Secret.IsQuick(hash))
        {
            return new Proof(hash, hash != null && Secret.Matches(password, hash));
        }

        return await InTurn(() =>
        {
            if (origin != Origin.Device && Begin((hash, origin)) is var wait && wait > TimeSpan.Zero)
            {
                return new Proof(hash, IsRight: false, wait);
            }

            var isRight = Secret.Matches(password, hash);
            if (isRight)
            {
                Forgive((hash, origin));
            }

            return new Proof(hash, isRight);
        }, gone);
    }

    public Task<Proof> Take(string password, CancellationToken gone) => InTurn(() => new Proof(Secret.Hash(password, random: false), IsRight: true), gone);

    private async Task<Proof> InTurn(Func<Proof> work, CancellationToken gone)
    {
        await Turns.WaitAsync(gone);
        try
        {
            return work();
        }
        finally
        {
            Turns.Release();
        }
    }

    /// <summary>Counts a try as a wrong one until it turns out to be right: two may be under way.</summary>
    /// <returns>How long it is too early for it.</returns>
    private TimeSpan Begin((string Hash, Origin Origin) place)
    {
        lock (_guessed)
        {
            var before = _guessed.GetValueOrDefault(place);
            var passed = clock.GetElapsedTime(before.Last);
            if (passed < before.Wait)
            {
                return before.Wait - passed;
            }

            var times = passed > s_remembered ? 1 : before.Times + 1;
            var wait = times < FreeTries ? TimeSpan.Zero : s_firstWait * Math.Pow(2, times - FreeTries);
            _guessed[place] = new Guesses(times, clock.GetTimestamp(), wait < s_longestWait ? wait : s_longestWait);
            return TimeSpan.Zero;
        }
    }

    private void Forgive((string Hash, Origin Origin) place)
    {
        lock (_guessed)
        {
            _guessed.Remove(place);
        }
    }

    private readonly record struct Guesses(int Times, long Last, TimeSpan Wait);
}
