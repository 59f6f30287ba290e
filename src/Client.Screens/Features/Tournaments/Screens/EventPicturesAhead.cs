using System.Linq;

namespace Vantro.Orvex.Tournaments;

/// <summary>Fetches the pictures of events once the player has arrived, and how the language writes a date: the first look at the list would wait for each.</summary>
public class EventPicturesAhead : OnceArrived
{
    protected override void OnArrived()
    {
        SpareTime.Add(Fetch);
        SpareTime.Add(static () => LocaleUtilities.DayAndMonth(DateTimeUtils.UtcNow));
    }

    static void Fetch()
    {
        TournamentManager.Instance.TryGetTournamentGroups(TournamentSelectionDirector.CategoriesToShow, out var groups);
        foreach (var picture in groups.Where(static group => group.Tournaments.Count > 0).Select(static group => TournamentSelectionCarouselWidgetContext.Of(group).GetImageId()).Where(ServedPicture.IsFile).Distinct())
            new CompressedImageDownloader().SetLiveOpsImageID(picture, keepInCache: true);
    }
}
