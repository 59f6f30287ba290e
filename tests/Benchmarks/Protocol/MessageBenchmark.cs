/*
 * Compares two implementations of the same protobuf messages at reading, writing and copying.
 * Compare makes one sample for each kind of message, parses it with both parsers, and yields three
 * contests over the same bytes and contents. Each passes through Repeat, so a contest's figure
 * stands for a hundred messages.
 */
using System;
using System.Collections.Generic;
using Google.Protobuf;
using Orvex.Game.Tests.Protocol;
using Vantro.OrvexServer.Models;
using Stock = Orvex.LocalServer.Messages.GameServer;

namespace Orvex.Benchmarks.Protocol;

/// <summary>The client's messages against the compiler's plain ones, which the local server uses.</summary>
public sealed class MessageBenchmark : IBenchmark
{
    /// <summary>
    /// The collection is filled at once, so all twelve contests and their samples exist before the
    /// first is timed.
    /// </summary>
    public IEnumerable<Contest> Contests() =>
    [
        .. Compare("hull spec", HullSpec.Parser, Stock.HullSpec.Parser),
        .. Compare("action spec, data enums", ActionSpec.Parser, Stock.ActionSpec.Parser),
        .. Compare("mission, reactive", Mission.Parser, Stock.Mission.Parser),
        .. Compare("alliance profile, reactive", AllianceProfile.Parser, Stock.AllianceProfile.Parser),
    ];

    static IEnumerable<Contest> Compare<TOurs, TStock>(string name, MessageParser<TOurs> ours, MessageParser<TStock> stock)
        where TOurs : IMessage<TOurs> where TStock : IMessage<TStock>
    {
        // An empty message is parsed only to get at its descriptor, from which the sample is made.
        byte[] bytes = new MessageSamples(0).Make(stock.ParseFrom([]).Descriptor).ToByteArray();
        TOurs message = ours.ParseFrom(bytes);
        TStock other = stock.ParseFrom(bytes);

        yield return Repeat("read " + name, () => ours.ParseFrom(bytes), () => stock.ParseFrom(bytes));
        yield return Repeat("write " + name, () => message.ToByteArray(), () => other.ToByteArray());
        yield return Repeat("copy " + name, () => message.Clone(), () => other.Clone());
    }

    /// <summary>One message takes less than the clock can tell.</summary>
    static Contest Repeat(string name, Func<object> ours, Func<object> other) => new(name, () => Hundred(ours), () => Hundred(other));

    /// <summary>
    /// A result of 250 us therefore means 2.5 us for one message; the ratio stays the same.
    /// </summary>
    static void Hundred(Func<object> work)
    {
        for (int i = 0; i < 100; i++)
            work();
    }
}
