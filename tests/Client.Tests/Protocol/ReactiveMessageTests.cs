/*
 * Checks when a message with dirty flags reports its changes. Setters, merges from another message
 * and merges from bytes each raise flags in their own way. Most tests call Listen, which clears
 * the flags, turns on immediate mode and records each notification, so that the list shows both
 * what was told and how often.
 */
using System.Collections.Generic;
using Google.Protobuf;
using Vantro.OrvexServer.Models;
using Xunit;
using Flags = Vantro.OrvexServer.Models.AwayAssignmentInstance.DirtyFlagsConsts;

namespace Orvex.Client.Tests.Protocol;

public sealed class ReactiveMessageTests
{
    readonly AwayAssignmentInstance _instance = new();

    [Fact]
    public void SetterRaisesItsFlagOnChangeOnly()
    {
        // A new message has every bit set, so the flags must be cleared before a single change can
        // be seen.
        Assert.Equal(-1, _instance.DirtyFlagsObservable.DirtyFlags);
        Assert.Equal((1, 1 << 29), (Flags.STATE, Flags.JOB_UUID));
        _instance.DirtyFlagsObservable.ClearFlags();

        // Both assignments repeat the present value and so raise nothing.
        _instance.JobUuid = "";
        _instance.State = 0;
        Assert.Equal(0, _instance.DirtyFlagsObservable.DirtyFlags);

        _instance.JobUuid = "a";
        _instance.State = AwayAssignmentState.Collected;
        Assert.Equal(Flags.STATE | Flags.JOB_UUID, _instance.DirtyFlagsObservable.DirtyFlags);
    }

    [Fact]
    public void MergeNotifiesOnceAndNotForThePartsItCreates()
    {
        // Leaves the merge to create this part. It must precede Listen, which clears the flag that
        // the assignment may raise.
        _instance.Parameters = null;
        List<int> received = Listen();

        _instance.MergeFrom(new AwayAssignmentInstance
        {
            State = AwayAssignmentState.Collected, JobUuid = "a", Parameters = new AwayAssignmentParameters { SuccessChance = 40 },
        });

        // One entry with both flags: the merge collects its changes even in immediate mode, and
        // has to turn that mode on again afterwards.
        Assert.Equal([Flags.STATE | Flags.JOB_UUID], received);
        Assert.Equal(40, _instance.Parameters!.SuccessChance);
        Assert.True(_instance.DirtyFlagsObservable.EnableImmediateMode);
    }

    [Fact]
    public void EnumerationsThatAreReadRaiseNothing()
    {
        List<int> received = Listen();
        _instance.MergeFrom(new AwayAssignmentInstance { State = AwayAssignmentState.Collected, JobUuid = "a" }.ToByteArray());

        // STATE is missing although the state has changed, unlike in the merge from a message
        // above.
        Assert.Equal([Flags.JOB_UUID], received);
        Assert.Equal(AwayAssignmentState.Collected, _instance.State);
    }

    [Fact]
    public void BrokenTextLeavesTheObservableAtWork()
    {
        List<int> received = Listen();
        // 0x62 is the tag of field 12 with a length: first the text "a", then one that claims 9
        // bytes and has none. The first is already stored when the exception comes, so its flag
        // must still be told.
        Assert.Throws<InvalidProtocolBufferException>(() => _instance.MergeFrom(new byte[] { 0x62, 1, (byte)'a', 0x62, 9 }));

        Assert.Equal([Flags.JOB_UUID], received);
        Assert.True(_instance.DirtyFlagsObservable.EnableImmediateMode);
    }

    [Fact]
    public void FieldWithoutAPropertyTellsItsChangeThroughTheOwner()
    {
        Job newer = Job.Parser.ParseJson("""{ "uuid": "a", "startTime": "2030-01-01T00:00:00Z", "duration": 60 }""");
        var job = new Job();
        job.DirtyFlagsObservable.ClearFlags();

        job.MergeFrom(newer);
        Assert.True(job.DirtyFlagsObservable.HasFlag(Job.DirtyFlagsConsts.START_TIME));
        // Without this the flag of the first merge would remain, and the second, which changes
        // nothing, would seem to raise it.
        job.DirtyFlagsObservable.ClearFlags();
        job.MergeFrom(newer);
        Assert.False(job.DirtyFlagsObservable.HasFlag(Job.DirtyFlagsConsts.START_TIME));

        Assert.Equal(60, job.Duration);
        Assert.Contains("\"startTime\": \"2030-01-01T00:00:00Z\"", job.ToString());
    }

    List<int> Listen()
    {
        var received = new List<int>();
        // Clears before subscribing, so the bits set at creation are not taken for a change.
        _instance.DirtyFlagsObservable.ClearFlags();
        _instance.DirtyFlagsObservable.EnableImmediateMode = true;
        // The mask drops bits that don't belong to a generated field, so tests can compare exact
        // values.
        _instance.DirtyFlagsObservable.Subscribe(flags => received.Add(flags & Flags.AllGeneratedFields));
        return received;
    }
}
