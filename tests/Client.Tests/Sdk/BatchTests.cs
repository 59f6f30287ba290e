/*
 * Checks how events are gathered into batches, kept as files and handed to the sender. The test
 * class acts as worker, sender and client id provider, so the batch code runs within the calls and
 * the finished payloads land in `_sent`. Read unpacks a payload into lines of player and event
 * name. The sender never reports success by itself; a test does that through `_done`.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Halvane;
using MessagePack;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Sdk;

/// <summary>Events on their way to the collector, with a worker that works at once.</summary>
public sealed class BatchTests : EngineTest, IBackgroundWork, IBatchSenderService, IClientIdProvider
{
    readonly List<byte[]> _sent = new();
    readonly UserIdProvider _user;
    readonly FileBasedEventBatchRepository _files;
    readonly BatchBuilderService _batches;
    readonly string _folder;
    Action? _done;

    public BatchTests()
    {
        _folder = Path.Combine(AppInfo.DataFolder, "batches");
        // Has to run first, as the services fetched below come from the registry.
        CorePackage.Initialization();
        _user = HalvaneServiceFactory.GetService<UserIdProvider>();
        var device = HalvaneServiceFactory.GetService<DeviceTokenProvider>();
        device.DeviceTokenChanged("device");
        _files = new FileBasedEventBatchRepository(new IdGenerator(), HalvaneServiceFactory.GetService<ErrorReporterManager>(), 100, _folder);
        _batches = new BatchBuilderService(
            BuildType.Debug, new IdGenerator(), device, this, _user, this, _files, this, new GenericPool<Event>(2), EventBatch.MaxEvents, 100_000);
    }

    string IClientIdProvider.ClientId => "client";

    [Fact]
    public void EachEventBelongsToWhoPlayedThen()
    {
        _user.UserIdChanged("");
        Happen("start");
        _user.UserIdChanged("first");
        Happen("first");
        _user.UserIdChanged("second");
        Happen("second");
        _batches.Flush(null, true);

        // An event from before the player was known goes to the first one who is. The player
        // stands once per batch, so a change of player needs a new batch.
        Assert.Equal(["first: start", "first: first", "second: second"], _sent.SelectMany(Read));
    }

    [Fact]
    public void HalfAFileIsNotOfferedForEver()
    {
        Happen("whole");
        // With false the batch is written to a file instead of being sent.
        _batches.Flush(null, false);
        var whole = Directory.GetFiles(_folder).Single();
        // While the file is locked it can't be read. It must be passed over, not deleted as
        // broken.
        using (File.Open(whole, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            _batches.SendPersistedBatches();
        Assert.Empty(_sent);
        // The first 20 bytes stand for a file whose writing was cut off. It must be removed
        // without being sent.
        File.WriteAllBytes(Path.Combine(_folder, "half.batch"), File.ReadAllBytes(whole)[..20]);
        _batches.SendPersistedBatches();
        Assert.Single(_sent);
        // The whole file stays after it was handed over, as nobody has confirmed it yet.
        Assert.Equal([whole], Directory.GetFiles(_folder));

        // Taken, or refused for good.
        _done!();
        Assert.Empty(Directory.GetFiles(_folder));
    }

    [Fact]
    public void AParameterOfTheCallerNeverCostsTheEvent()
    {
        // The two keys differ only in case. The clash may cost a parameter, but not the event.
        _batches.AddEvent(EventType.Game, "tap", EventPriority.High, new() { ["place"] = "ours" }, new() { ["Place"] = "theirs", ["other"] = 1 });
        _batches.Flush(null, true);
        // No player is set in this test, so the line's player is replaced and only the event name
        // is compared.
        Assert.Equal(["first: tap"], _sent.SelectMany(Read).Select(static line => "first: " + line.Split(": ")[1]));
    }

    void Happen(string name) => _batches.AddEvent(EventType.Game, name, EventPriority.High, null, null);

    static IEnumerable<string> Read(byte[] payload)
    {
        // Typeless reading gives plain arrays and dictionaries. The positions 6, 4 and 3 follow
        // the layout of the payload and must change with it.
        var batch = (object[])MessagePackSerializer.Typeless.Deserialize(payload)!;
        var player = ((Dictionary<object, object>)batch[6])["tenant"];
        return ((object[])batch[4]).Select(happened => $"{player}: {((object[])happened)[3]}");
    }

    void IBackgroundWork.ScheduleBackgroundWork(Action work, Action? onComplete)
    {
        work();
        onComplete?.Invoke();
    }

    void IBackgroundWork.ExecuteInMainThread(Action work) => work();

    void IBackgroundWork.ExecuteInMainThreadRoutine(IEnumerator work) => throw new NotSupportedException();

    void IBatchSenderService.SendBatch(byte[] eventBatch, Action onDone)
    {
        _sent.Add(eventBatch);
        // Holds only the latest callback, which is enough for tests that confirm a single batch.
        _done = onDone;
    }
}
