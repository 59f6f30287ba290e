/*
 * Keeps the known stars by id, the specs by their own ids, and up to two challenges: the player's
 * own and one merely looked at. The Parse methods turn realtime payloads into objects and pass
 * them to the AddOrUpdate methods, which merge into what is known. Changes to stars are handed to
 * the event container, while news of challenges is raised at once through WaveDefenseEvents. A
 * challenge is tied to its star only if the star is already in WaveDefenses, so stars should be
 * added first.
 */
using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// The stars that players defend together, what awaits them there, and the defense that the player takes part in. One that is only looked at is
/// kept apart until the player looks away.
/// </summary>
/// <param name="getLocalProfile">Null before the player is known.</param>
public class WaveDefenseDataContainer(WaveDefenseEventContainer events, InventoryService? inventoryService, Func<UserProfile?> getLocalProfile)
{
    /// <summary>
    /// Specs are only stored and looked up here; nothing in this class hands them to the stars.
    /// </summary>
    readonly Dictionary<long, ChallengeSpec> _challengeSpecs = [];
    readonly Dictionary<long, WavesSpec> _waveSpecs = [];
    readonly Dictionary<long, WaveRewardSpec> _waveRewardSpecs = [];

    /// <summary>The key is the id of the star.</summary>
    public Dictionary<long, WaveDefenseData> WaveDefenses { get; } = [];

    /// <summary>Where the player takes part.</summary>
    public WaveDefenseData? CurrentWaveDefense { get; private set; }
    /// <summary>
    /// Can be set while CurrentWaveDefense is null, because a challenge on an unknown star is kept
    /// too. Adding the star later doesn't tie them; that takes another call of
    /// SetCurrentWaveDefense.
    /// </summary>
    public WaveDefenseChallenge? CurrentChallenge { get; private set; }

    /// <summary>The last one that the player looked at without taking part.</summary>
    public WaveDefenseChallenge? LastFetchedChallenge { get; private set; }
    public WaveDefenseEndData? LastWaveDefenseEndData { get; private set; }

    /// <summary>
    /// When this returns false the out value is null despite its type, as in the lookups below.
    /// </summary>
    public bool TryGetWaveDefense(long waveDefenseId, out WaveDefenseData waveDefenseData) => WaveDefenses.TryGetValue(waveDefenseId, out waveDefenseData!);
    public bool TryGetChallengeSpec(long challengeId, out ChallengeSpec challengeSpec) => _challengeSpecs.TryGetValue(challengeId, out challengeSpec!);
    public bool TryGetWaveSpec(long waveId, out WavesSpec wavesSpec) => _waveSpecs.TryGetValue(waveId, out wavesSpec!);
    public bool TryGetWaveRewardSpec(long challengeId, out WaveRewardSpec waveRewardSpec) => _waveRewardSpecs.TryGetValue(challengeId, out waveRewardSpec!);

    public void AddOrUpdateWaveDefenseSystem(WaveDefenseData? waveDefenseData)
    {
        if (waveDefenseData == null)
            return;

        if (WaveDefenses.TryGetValue(waveDefenseData.SystemId, out var known))
        {
            // The known object stays in place with its listeners, specs and challenge. Only the
            // ids and the status are taken over, and StatusUpdatedEvent is raised only if the
            // status differs.
            known.MergeFrom(waveDefenseData);
            events.AddToWaveDefensesUpdated(waveDefenseData);
            return;
        }

        WaveDefenses.Add(waveDefenseData.SystemId, waveDefenseData);
        events.AddToWaveDefensesAdded(waveDefenseData);
    }

    public void AddOrUpdateChallengeSpec(ChallengeSpec? spec)
    {
        if (spec == null)
            return;
        if (_challengeSpecs.TryGetValue(spec.Id, out var known))
            known.MergeFrom(spec);
        else
            _challengeSpecs.Add(spec.Id, spec);
    }

    // A map that is merged must not hold the same keys.
    public void AddOrUpdateWaveSpec(WavesSpec? spec)
    {
        if (spec == null)
            return;

        if (!_waveSpecs.TryGetValue(spec.Id, out var known))
        {
            _waveSpecs.Add(spec.Id, spec);
            return;
        }

        // Only waves that the new spec brings are replaced. With waves 1, 2 and 3 known and 2 and
        // 4 arriving, 2 is removed first, and the merge leaves 1, 3, the new 2 and 4.
        foreach (var number in spec.Waves.Keys)
            known.Waves.Remove(number);
        known.MergeFrom(spec);
    }

    public void AddOrUpdateWaveRewardSpec(WaveRewardSpec? spec)
    {
        if (spec == null)
            return;

        // Done before the choice between adding and merging, so rewards are resolved on both ways.
        // Without an inventory service they stay as they came.
        foreach (var rewards in spec.WaveRewardMap.Values)
            foreach (var reward in rewards.RewardList)
                inventoryService?.ResolveReference(reward, null);
        if (!_waveRewardSpecs.TryGetValue(spec.Id, out var known))
        {
            _waveRewardSpecs.Add(spec.Id, spec);
            return;
        }

        foreach (var wave in spec.WaveRewardMap.Keys)
            known.WaveRewardMap.Remove(wave);
        known.MergeFrom(spec);
    }

    /// <param name="challenge">Null when the player takes part in none.</param>
    public void AddOrUpdateWaveDefenseChallenge(WaveDefenseChallenge? challenge)
    {
        if (challenge == null && CurrentChallenge == null)
            return;

        // Before the player is known this test is false, so a challenge that arrives then counts
        // as the player's own.
        if (IsValidWaveDefenseButPlayerIsNotInIt(challenge))
        {
            // On an unknown star the challenge is dropped without an event. False leaves
            // CurrentWaveDefense alone, since the player is only looking.
            if (!TrySetChallengeForWaveDefense(challenge!, false))
                return;
            LastFetchedChallenge = challenge;
            WaveDefenseEvents.TriggerChallengeFetchedEvent();
        }
        else if (CurrentChallenge == null)
        {
            // The challenge can't be null here: the case of both being null has returned above.
            CurrentChallenge = challenge;
            SetCurrentWaveDefense();
            WaveDefenseEvents.TriggerChallengeAddedEvent();
        }
        else
        {
            if (challenge == null)
                CurrentChallenge = null;
            else if (!ReferenceEquals(challenge, CurrentChallenge))
            {
                // Whoever has left is in the new list no more.
                CurrentChallenge.PlayerFleetsMap.Clear();
                // Merging keeps the object that others may hold. The check for the same reference
                // matters, because clearing the fleets would otherwise empty the very list that is
                // to be merged.
                CurrentChallenge.MergeFrom(challenge);
            }

            SetCurrentWaveDefense();
            WaveDefenseEvents.TriggerChallengeUpdatedEvent();
        }
    }

    public bool IsValidWaveDefenseButPlayerIsNotInIt(WaveDefenseChallenge? challenge) =>
        challenge != null && getLocalProfile() is { } player && !challenge.PlayerFleetsMap.ContainsKey(player.UserId);

    public bool TrySetChallengeForWaveDefense(WaveDefenseChallenge challenge, bool setCurrentWaveDefense)
    {
        if (!WaveDefenses.TryGetValue(challenge.SystemId, out var waveDefense))
            return false;

        if (setCurrentWaveDefense)
            CurrentWaveDefense = waveDefense;
        waveDefense.UpdateWaveDefenseChallenge(challenge);
        return true;
    }

    public void SetCurrentWaveDefense()
    {
        // Without a challenge the star loses its own, but CurrentWaveDefense still points to it.
        // Otherwise the star must be set first, as that also copies the challenge's status, which
        // is read next. The started event is raised on each call that finds OnGoing, not just on
        // the change to it.
        if (CurrentChallenge == null)
            CurrentWaveDefense?.UpdateWaveDefenseChallenge(null);
        else if (TrySetChallengeForWaveDefense(CurrentChallenge, true) && CurrentWaveDefense!.Status == WaveDefenseStatus.OnGoing)
            WaveDefenseEvents.TriggerWaveDefenseStartedEvent();
    }

    /// <summary>
    /// Leaves CurrentWaveDefense and the challenge held by that star untouched;
    /// ClearCurrentWaveDefense drops the former.
    /// </summary>
    public void ClearWaveDefenseChallenge(bool triggerEvent)
    {
        CurrentChallenge = null;
        if (triggerEvent)
            WaveDefenseEvents.TriggerChallengeRemovedEvent();
    }

    public void ClearCurrentWaveDefense() => CurrentWaveDefense = null;

    /// <summary>The player looks elsewhere.</summary>
    public void ClearFetchedChallenge()
    {
        // On the player's own star nothing is cleared, or the star would lose the challenge being
        // played. If both are on star 7 this returns; if CurrentChallenge is null, the comparison
        // is false and clearing goes on.
        if (LastFetchedChallenge == null || LastFetchedChallenge.SystemId == CurrentChallenge?.SystemId)
            return;
        if (TryGetWaveDefense(LastFetchedChallenge.SystemId, out var waveDefense))
            waveDefense.UpdateWaveDefenseChallenge(null);
        LastFetchedChallenge = null;
    }

    /// <summary>A star that the galaxy doesn't know is left out, as when the player comes into the game.</summary>
    public void ParseWaveDefenseStateJson(RealtimeDataPayload? payload, bool incremental, GameWorldService? world)
    {
        if (RealtimeJsonHelper.TryParseJsonData<WaveDefenseJSON>(incremental, payload?.Data, out var record) && world?.TryGetGalaxyNode(record.SystemId, out var node) == true)
            AddOrUpdateWaveDefenseSystem(new WaveDefenseData(node, record));
    }

    public void ParseWaveDefenseChallengeJson(RealtimeDataPayload? payload, bool incremental)
    {
        if (RealtimeJsonHelper.TryParseJsonData<WaveDefenseChallengeJSON>(incremental, payload?.Data, out var record))
            AddOrUpdateWaveDefenseChallenge(new WaveDefenseChallenge(record));
    }

    /// <summary>Ends the defense for the player, also when nobody can read how it ended.</summary>
    public void ParseWaveDefenseEndJson(RealtimeDataPayload? payload, bool incremental)
    {
        // Reset first, so that an unreadable payload doesn't leave the result of an earlier
        // defense behind.
        LastWaveDefenseEndData = null;
        try
        {
            if (!RealtimeJsonHelper.TryParseJsonData<WaveDefenseEndJSON>(incremental, payload?.Data, out var record))
                return;

            LastWaveDefenseEndData = new WaveDefenseEndData(CurrentWaveDefense, record);

            // Each kind of things has a record of its own.
            if (record.RewardsJson != null)
                LastWaveDefenseEndData.SetRewards(PlayerInventoryParser.GetInventoryItems(new FullJsonNetParsable(payload!.Data)["rewards"]), inventoryService);
        }
        finally
        {
            // Runs after the early return and after an exception too, which still reaches the
            // caller. Coming last, it lets listeners of the removed event find
            // LastWaveDefenseEndData filled in.
            ClearWaveDefenseChallenge(true);
        }
    }

    public void Tick()
    {
        CurrentWaveDefense?.Tick();
        // The star looked at needn't be the current one, so its countdown is driven here.
        // Listeners are told only when the timer's Tick returns true.
        if (LastFetchedChallenge is { Status: (int)WaveDefenseStatus.FormingParty, TimerDataContext: { } timer } && timer.Tick(0))
            timer.DirtyFlagsObservable.TriggerReactiveEvent();
    }
}
