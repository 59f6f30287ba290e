/*
 * Sets small helpers of the client against plain code for the same or a similar job, as pairs of
 * actions. Contests gathers six groups, and each group prepares its data once and lets its actions
 * capture it, so that mostly the tool itself is timed. The actions run again and again on the same
 * data, so they leave it fit for the next round. Results go to one static field or into a captured
 * number, which keeps the work from being left out.
 */
using System;
using System.Collections;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Reflection;
using System.Text;
using System.Text.Json;
using Halvane;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Vantro.Client.Core;
using Vantro.Client.Lerping;
using Vantro.Client.UI;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Orvex.Benchmarks.Tools;

/// <summary>Small tools of the client against the shortest way without them.</summary>
public sealed class SmallTools : IBenchmark
{
    const int PictureSize = 64;

    // What a measurement makes must be kept, or the compiler leaves the work out.
    static object? s_kept;

    /// <summary>
    /// The attribute is itself looked up by one of the contests, so it matters beyond the wording
    /// of the values.
    /// </summary>
    [Flags]
    enum Side { Left = 1, Right = 2, Both = Left | Right }

    /// <summary>
    /// The spreads run every group to its end at once, so all preparation is over before the caller
    /// sees the first contest.
    /// </summary>
    public IEnumerable<Contest> Contests() => [.. Texts(), .. Files(), .. Numbers(), .. Pictures(), .. Requests(), .. Collections()];

    static IEnumerable<Contest> Texts()
    {
        yield return new("enum member by its name", static () => { Side side = 0; EnumExtensions.TryParse("Right", ref side); }, static () => Enum.TryParse("Right", out Side _));
        yield return new("flags in words", static () => s_kept = EnumHelper.ToFlagsString(Side.Both), static () => s_kept = Side.Both.ToString());
        // Next(3) gives 0 to 2, one for each of Left, Right and Both. The 3 must follow if the
        // enum gets another member.
        yield return new("any member of an enum", static () => s_kept = EnumUtils.RandomValue(typeof(Side)), static () => s_kept = Enum.GetValues<Side>()[Random.Shared.Next(3)]);
        // The two texts differ: the plain way gives the runtime's own form of a generic type, not
        // the one written in code.
        yield return new("a type's name as in code", static () => s_kept = TypeExtender.GetFriendlyTypeName(typeof(Dictionary<int, List<string>>)),
            static () => s_kept = typeof(Dictionary<int, List<string>>).ToString());
        // The plain builder starts small and has to grow to 4,000, while the other is asked for
        // that capacity at the start.
        yield return new("a text of 4,000 letters", static () => s_kept = StringBuilderUtils.StringBuilderWithCapacity(4000, clearInitialBuffer: false)
            .Append('x', 4000), static () => s_kept = new StringBuilder().Append('x', 4000));
        // Each of the 40 repeats holds "fleet" twice, the second time inside "fleets". That makes
        // 80 places to find, and 81 pieces from Split.
        string text = string.Join(' ', Enumerable.Repeat("one fleet, two fleets", 40));
        yield return new("where a word occurs", () => s_kept = ValidationExtensions.AllIndexesOf(text, "fleet"), () => s_kept = text.Split("fleet"));
        yield return new("a mark on a class", static () => s_kept = SerializationReflectionHelpers.GetAttribute<FlagsAttribute>(typeof(Side)),
            static () => s_kept = typeof(Side).GetCustomAttribute<FlagsAttribute>());
    }

    static IEnumerable<Contest> Files()
    {
        // The paths are read once here, so listing the folder isn't timed. There may be fewer than
        // 20 files, or no folders at all.
        string[] files = Directory.GetFiles(AppContext.BaseDirectory).Take(20).ToArray(), folders = Directory.GetDirectories(AppContext.BaseDirectory);
        // OrderBy reads each creation time once and then sorts by what it has read.
        yield return new("files by age", () => Sort(files, new FileComparer()), () => s_kept = files.OrderBy(File.GetCreationTimeUtc).ToList());
        yield return new("folders by age", () => Sort(folders, new DirectoryComparer()), () => s_kept = folders.OrderBy(Directory.GetCreationTimeUtc).ToList());
        // 5,300,000 / 1,048,576 is about 5.054, so the plain way writes 5.05 MB, with the decimal
        // sign of the current culture.
        yield return new("a file's size in words", static () => s_kept = ByteExtensions.ToByteSize(5_300_000), static () => s_kept = $"{5_300_000 / 1048576.0:0.00} MB");
        string fleets = string.Join(',', Enumerable.Repeat("""{"id":1,"ships":[1,2,3]}""", 200));
        // A list of 200 equal fleets and a small object give the document two members of very
        // different size.
        byte[] document = Encoding.UTF8.GetBytes("{\"fleets\":[" + fleets + "],\"place\":{\"x\":1}}");
        yield return new("a document cut into its parts", () => s_kept = JsonStacker.Parse(document), () => JsonDocument.Parse(document).Dispose());

        // Sorts a copy, because sorting in place would leave every later round an array already in
        // order.
        static void Sort(string[] paths, IComparer order) => Array.Sort((Array)paths.Clone(), order);
    }

    static IEnumerable<Contest> Numbers()
    {
        // Several contests below add to this number only so that their work has an effect; its
        // value means nothing.
        int flags = 0;
        // What is written depends on the answer, so the question can't be dropped. Both sides
        // clear the bit 4 again and leave the number ready for the next round.
        yield return new("a flag set, asked for and taken back",
            () => { FlagUtils.AddFlag(ref flags, 4); s_kept = FlagUtils.HasFlag(flags, 4) ? s_kept : null; FlagUtils.RemoveFlag(ref flags, 4); }, () =>
            { flags |= 4; s_kept = (flags & 4) != 0 ? s_kept : null; flags &= ~4; });
        yield return new("the next number", static () => UniqueNumberGenerator.GenerateUniqueInteger(), () => flags++);
        var settings = new LerpSettings(LerpSettings.LerpType.TimeDriven, 1);
        var (number, time) = (new FloatLerper(settings), new TimerDataLerper(settings));
        // The plain side takes i / 10 from 0 to 0.9, so it goes from 3 up to 7.5 and doesn't reach
        // 8.
        yield return new("ten steps from one number to another", () => Glide(number, 3, 8), () => { for (int i = 0; i < 10; i++) flags += (int)float.Lerp(3, 8, i / 10f); });
        ITimerData soon = new TimerDataContext(120), late = new TimerDataContext(7200);
        yield return new("ten steps from one time to another", () => Glide(time, soon, late), () => s_kept = TimerDataExtensions.HasSameValues(soon, late) ? soon : late);
        Row light = new() { Mass = 20, Speed = 3 }, heavy = new() { Mass = 90, Speed = 1 };
        // The heavy row comes first: by hand the difference is 90 - 20 = 70 in mass and 1 - 3 = -2
        // in speed.
        yield return new("two records, member by member", () => s_kept = SpecDiff.Diff(heavy, light), () => s_kept = new Row { Mass = heavy.Mass - light.Mass, Speed = heavy.Speed - light.Speed });
        var curve = new Spline3D([Vector3.Zero, new Vector3(4, 0, 1), new Vector3(8, 0, 9)], false, 0.5f, 5);
        // The curve is asked for the place a third of its length along; the plain side goes
        // straight between the end points and leaves out the middle one.
        yield return new("a place on a curve", () => flags += (int)curve.InterpolateDistance(curve.Length / 3).X, () => flags += (int)Vector3.Lerp(Vector3.Zero, new Vector3(8, 0, 9), 0.3f).X);

        // The same lerper serves every round, so each begins with a new Lerp. The ten ticks of 0.1
        // add up to about 1, the number in the settings.
        static void Glide<T>(Lerper<T> lerper, T from, T to)
        {
            lerper.Lerp(from, to);
            for (int i = 0; i < 10; i++)
                lerper.Tick(0.1f);
        }
    }

    static IEnumerable<Contest> Pictures()
    {
        // Texture and bitmap are made once and reused, so the contest times only their encoding.
        var texture = new Texture(PictureSize, PictureSize);
        var bitmap = new SKBitmap(PictureSize, PictureSize);
        yield return new("a picture as TGA, as PNG", () => { using var tga = new EncodeTGA(texture, opaque: true); tga.Encode(); s_kept = tga.TGAHeader; },
            () => bitmap.Encode(SKEncodedImageFormat.Png, 100).Dispose());
        var clouds = new BillowNoiseGenerator { octaveCount = 3 };
        var noise = new NoiseToTexture(PictureSize, PictureSize, clouds);
        // Both sides use the same generator and the same area, so the difference is what the
        // seamless edge costs.
        yield return new("clouds without a seam, with one", () => noise.GeneratePlanar(0, 4, 0, 4, isSeamless: true), () => noise.GeneratePlanar(0, 4, 0, 4, isSeamless: false));
        var bars = new MultiFlatQuadsMesh(100);
        // The first side fills one mesh again in each round. The second makes a hundred new meshes
        // of one bar, so their creation counts too.
        yield return new("a hundred bars in one mesh, each in its own", () => Draw(bars, 100), () => { for (int i = 0; i < 100; i++) Draw(new MultiFlatQuadsMesh(1), 1); });

        // The count must fit the number the mesh was made for, since the bars are set at index 0
        // to count - 1.
        static void Draw(MultiFlatQuadsMesh bars, int count)
        {
            for (int i = 0; i < count; i++)
                bars.SetQuad(i, i, 0, i + 0.8f, i % 7, Color.White, 0);
            s_kept = bars.GetMesh();
        }
    }

    static IEnumerable<Contest> Requests()
    {
        yield return new("three requests in a chain", static () =>
        {
            var chain = new RequestChain<int> { OnComplete = static last => s_kept = last };
            // Each request answers at once with 1, without a network, which leaves only the cost
            // of the chain.
            for (int i = 0; i < 3; i++)
                chain.AddRequest(static answer => answer.OnSuccess!(1));
            chain.Start();
        }, static () => { for (int i = 0; i < 3; i++) new CallbackContainer<int>(static last => s_kept = last, null).OnSuccess!(1); });
        var waiting = new ConcurrentQueue<QueueSyncContext.CallBackData>();
        var context = new QueueSyncContext(waiting);
        // Post puts the call into the queue given to the context, and the same thread takes it out
        // and runs it. No switch of threads is timed, and the queue is empty again after each
        // round.
        yield return new("a call handed to another thread", () => { context.Post(static _ => { }, null); waiting.TryDequeue(out var call); call!.callback(call.obj); }, static () => s_kept = null);
    }

    /// <summary>What is asked for over and over: who holds a thing, whether it is time, what a message says.</summary>
    static IEnumerable<Contest> Collections()
    {
        var pool = new GSObjectPool<Row>(static () => new Row());
        // The row goes back in the same round, so the pool never has to lend this contest two at
        // once.
        yield return new("a record from a pool and back", () => { var row = pool.GetObject(); s_kept = row; pool.PutObject(row); }, static () => s_kept = new Row());
        var holders = new ReferenceCounter<long>();
        // Two up and two down on the same key leave the counter as it was before the round.
        yield return new("two holders come and go",
            () => { holders.IncrementCount(7); holders.IncrementCount(7); holders.DecrementCount(7); holders.DecrementCount(7); }, static () => s_kept = new List<long> { 7, 7 });
        var things = Enumerable.Range(0, 200).Select(static i => new Thing(i % 5, i)).ToList();
        // The keys are cast to the interface because the comparer works on that. ToDictionary
        // throws on equal keys; the running instance number keeps these apart.
        var known = things.ToDictionary(static thing => (IObjectIdentifier)thing, new ObjectIdentifierComparer());
        // Thing 150 has category 150 % 5 = 0. Find looks at 151 things before it has it, the
        // dictionary goes by the hash.
        yield return new("one of 200 things on the screen", () => s_kept = known[things[150]], () => s_kept = things.Find(static thing => thing is { CategoryIdentifier: 0, InstanceIdentifier: 150 }));
        // The first dictionary gets a comparer that turns the member into its number, the second
        // uses the default one. Both hold Right, so both lookups succeed.
        var (byNumber, byMember) = (new Dictionary<Side, int>(new EnumEqualityComparer<Side>(static side => (int)side)) { [Side.Right] = 7 }, new Dictionary<Side, int> { [Side.Right] = 7 });
        yield return new("what belongs to a member of an enum", () => s_kept = byNumber.ContainsKey(Side.Right) ? s_kept : null, () => s_kept = byMember.ContainsKey(Side.Right) ? s_kept : null);
        var fleets = Enumerable.Range(0, 50).ToList();
        // The list holds 0 to 49, so 30 is found and replaced by an equal value, and the list
        // stays the same for every round.
        yield return new("a new record for an old one", () => HalvaneListExt.AddOrReplaceElement(fleets, 30), () => fleets[fleets.IndexOf(30)] = 30);
        // Parsed once, so only the reading of the members is timed.
        var message = JObject.Parse("""{"name":"Lark","level":12,"ships":[1,2,3]}""");
        yield return new("three members of a message",
            () => s_kept = (JsonUtils.GetStringProperty(message, "name", false, null), JsonUtils.GetIntProperty(message, "level", false, 0),
            JsonUtils.GetListIntProperties(message, "ships", false, null)),
            () => s_kept = ((string?)message["name"], (int)message["level"]!, message["ships"]!.ToObject<List<int>>()));
        var clock = ProvidersApi.SetupProvider<IClockProvider>(new DefaultClock(), isOverride: false);
        var hourly = new ThrottledAction(static () => { }, TimeSpan.FromHours(1), clock, initializeLastRun: true);
        var last = DateTime.UtcNow;
        // The plain side compares with a moment taken during preparation, so it answers no until
        // an hour after that.
        yield return new("whether an hour has passed", () => hourly.UpdateIfNeeded(forceUpdate: false), () => s_kept = DateTime.UtcNow - last > TimeSpan.FromHours(1) ? message : null);
    }

    sealed class Thing(int category, long instance) : IObjectIdentifier
    {
        /// <summary>
        /// The identifiers of a Thing are fixed, so there is nothing to announce and handlers
        /// needn't be kept.
        /// </summary>
        public event Action? IdentifierUpdated { add { } remove { } }

        public int CategoryIdentifier => category;
        public long InstanceIdentifier => instance;
    }

    /// <summary>
    /// Serves the comparison of records as well as the pool, which needs a row it can make without
    /// arguments.
    /// </summary>
    sealed class Row
    {
        public int Mass { get; set; }
        public float Speed { get; set; }
    }
}
