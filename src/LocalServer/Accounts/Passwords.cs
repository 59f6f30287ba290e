using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Orvex.LocalServer.Http;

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
    public FairTurns Turns { get; } = new(2, clock);

    /// <param name="password">As it was typed.</param>
    /// <param name="hash">What is stored; null when nobody bears the name.</param>
    /// <param name="origin">Where it was typed.</param>
    /// <param name="call">The request with which it came.</param>
    public async Task<Proof> Try(string password, string? hash, Origin origin, Call call)
    {
        if (hash == null || Secret.IsQuick(hash))
        {
            return new Proof(hash, hash != null && Secret.Matches(password, hash));
        }

        return await InTurn(call, () =>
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
        });
    }

    public Task<Proof> Take(string password, Call call) => InTurn(call, () => new Proof(Secret.Hash(password, random: false), IsRight: true));

    private Task<Proof> InTurn(Call call, Func<Proof> work) => Turns.Run(call.Place, work, call.Gone);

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
