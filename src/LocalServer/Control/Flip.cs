using System;
using System.Globalization;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Orvex.LocalServer.Control;

internal sealed class Flip(Faults faults, ServerLog log, Random dice) : FaultCommand(faults)
{
    private const string Bare = "bare";

    public override string Usage =>
        $"flip PATH {Chance.Usage} [{Bare}] - damages up to one byte in a hundred of the true reply, and keeps its length and tag; \"{Bare}\" leaves out the digest that betrays it";

    protected override Func<HttpContext, Task<bool>> Effect(ReadOnlySpan<string> words)
    {
        var isBare = !words.IsEmpty && words[^1] == Bare;
        var numbers = isBare ? words[..^1] : words;
        var chance = new Chance(numbers.IsEmpty ? [dice.Next().ToString(CultureInfo.InvariantCulture)] : numbers);
        return context =>
        {
            if (chance.Meets(context) is { } random)
            {
                var response = context.Response;
                response.Body = new ChangedBody(response.Body, sound =>
                {
                    if (isBare)
                    {
                        response.Headers.Remove("Content-Digest");
                    }

                    return Damage(sound, random);
                });
                log.Note($"{context.Request.Path} damaged");
            }

            return Task.FromResult(false);
        };
    }

    private static byte[] Damage(ReadOnlySpan<byte> sound, Random random)
    {
        var damaged = sound.ToArray();
        for (var left = damaged.Length == 0 ? 0 : random.Next(damaged.Length / 100 + 1) + 1; left > 0; left--)
        {
            damaged[random.Next(damaged.Length)] ^= (byte)random.Next(1, 256);
        }

        return damaged;
    }
}
