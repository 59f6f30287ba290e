using System.Collections.Generic;

namespace Vantro.Orvex.Tournaments;

/// <summary>Events that share a card.</summary>
public class TournamentGroup
{
    /// <param name="id">Negative for an event that belongs to no group.</param>
    /// <param name="eventModel">After which the card is named.</param>
    public TournamentGroup(long id, EventModel eventModel) =>
        (Id, TransId, ArtId, Order, EventModel) = (id, eventModel.ConfigId, eventModel.LiveOpsImageId, eventModel.Priority, eventModel);

    public TournamentGroup(Bucket bucket) => (Id, TransId, ArtId, Order) = (bucket.Id, bucket.TransId, bucket.ArtId, (int)bucket.SortOrder);

    public List<ITournament> Tournaments { get; set; } = [];
    public long Id { get; set; }

    /// <summary>What its name is found by.</summary>
    public string TransId { get; set; }
    public string ArtId { get; set; }
    public string Description { get; set; } = "";
    public int Order { get; set; }

    /// <summary>Null for a bucket: it has a name, but no event of its own.</summary>
    public EventModel? EventModel { get; set; }

    public void AddTournament(ITournament tournament) => Tournaments.Add(tournament);
    public void AddTournaments(IEnumerable<ITournament> tournaments) => Tournaments.AddRange(tournaments);
}
