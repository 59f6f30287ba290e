/*
 * Keeps the player's global buffs and announces their changes. ParseBinaryObject only stores the
 * server's list; HandleResponseData has to follow, and applies it through TakeIn before events go
 * out. Between lists, Tick reports buffs whose time has run out. The lookup and both lists share
 * one BuffData per id, so an update reaches whoever holds it. An expired buff stays in
 * _currentActiveBuffData until a server list omits it, hence the queries by type check HasExpired.
 */
using System.Collections.Generic;
using System.Linq;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// The buffs that help the player in everything, and what they make of costs, times and rates. The server lists them whole; when one ends, the
/// client's clock says so.
/// </summary>
public partial class BuffService(ServerContext ctx) : GSService(ctx), IBinaryDataContainer<EntityGroup, Type>
{
    readonly BuffEventsContainer _eventsContainer = new();

    /// <summary>Buffs by their ids, also those that the player no longer has: they do nothing at rank 0.</summary>
    readonly Dictionary<long, BuffData> _activeBuffDataLookup = new();

    readonly List<BuffData> _currentActiveBuffData = new();
    readonly List<BuffData> _expiringBuffs = new();
    IList<GlobalActiveBuff>? _received;
    bool _hasData;

    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();

    public bool HasData() => _hasData;

    /// <summary>The service's own list, also with those that have just expired.</summary>
    public List<BuffData> GetAllActiveUserBuffs() => _currentActiveBuffData;

    /// <summary>
    /// Overwrites the argument, with null when nothing is found; a buff that has expired can still
    /// be found.
    /// </summary>
    public bool TryGetCurrentActiveUserBuff(long buffId, ref BuffData? buffData)
    {
        buffData = _currentActiveBuffData.Find(buff => buff.Id == buffId);
        return buffData != null;
    }

    /// <summary>The buff has rank 0 when the player doesn't have it; null when the game doesn't know it.</summary>
    public BuffData? GetBuffDataById(long buffId)
    {
        // An id without a spec isn't stored, so it is looked up again next time.
        if (!_activeBuffDataLookup.TryGetValue(buffId, out var buff) && SpecService.GetBuffSpec(buffId, false) is { } spec)
            _activeBuffDataLookup.Add(buffId, buff = new BuffData(0, spec, null));
        return buff;
    }

    public List<BuffData> GetAllActiveBuffsOfType(ClientModifierType buffType) =>
        _currentActiveBuffData.FindAll(buff => buff.ModifierType == buffType && !buff.HasExpired);

    public List<BuffData> GetAllActiveBuffsOfTypes(List<ClientModifierType> buffTypes) =>
        _currentActiveBuffData.FindAll(buff => buffTypes?.Contains(buff.ModifierType) == true && !buff.HasExpired);

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type == Type.GlobalActiveBuffs)
            _received = GlobalActiveBuffsResponse.Parser.ParseFrom(entityGroup.Group).GlobalActiveBuffs;
    }

    public void HandleResponseData(Type type)
    {
        if (type == Type.GlobalActiveBuffs && _received != null)
        {
            TakeIn(_received);
            _received = null;
            _hasData = true;
            _eventsContainer.SetGlobalBuffsUpdated();
        }

        // Runs for other types too, and only after the lists are complete, so that listeners find
        // the new state.
        _eventsContainer.FireEvents();
    }

    protected override void RegisterEvents(ServerContext ctx) =>
        ((GameServerModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(this, Type.GlobalActiveBuffs);

    protected override void Tick()
    {
        // Spares the ordinary tick from building a list.
        if (!_expiringBuffs.Exists(static buff => buff.HasExpired))
            return;

        _expiringBuffs.FindAll(static buff => buff.HasExpired).ForEach(_eventsContainer.AddExpiredBuff);
        // Keeps the next tick from announcing them again.
        _expiringBuffs.RemoveAll(static buff => buff.HasExpired);
        _eventsContainer.SetGlobalBuffsUpdated();
        _eventsContainer.FireEvents();
    }

    void TakeIn(IList<GlobalActiveBuff> buffs)
    {
        foreach (var news in buffs)
        {
            if (GetBuffDataById(news.BuffId) is not { } buff)
                continue;

            // Tells observers even when the level is the same; the expiry below is told only when
            // it differs.
            buff.UpdateRank(news.Level);
            var expiry = news.ActiveBuff?.ExpiryTime?.ToDateTime();
            if (buff.ExpiresAt != expiry)
                buff.UpdateExpiresAt(expiry);
            // Removed first, so that the buff isn't listed twice, and so that one without an
            // expiry any more drops out.
            _expiringBuffs.Remove(buff);
            if (expiry != null)
                _expiringBuffs.Add(buff);
            // Only a buff that is new to the list counts as activated.
            if (_currentActiveBuffData.Contains(buff))
                continue;
            _currentActiveBuffData.Add(buff);
            _eventsContainer.AddBuffActivated(buff);
        }

        var listed = buffs.Select(static buff => buff.BuffId).ToHashSet();
        // FindAll makes a new list, so the loop may remove from the old one. An empty server list
        // removes every buff.
        foreach (var gone in _currentActiveBuffData.FindAll(buff => !listed.Contains(buff.Id)))
        {
            _currentActiveBuffData.Remove(gone);
            _expiringBuffs.Remove(gone);
            // The buff stays in the lookup, so those who hold it see its value fall to 0.
            gone.UpdateRank(0);
        }
    }
}
