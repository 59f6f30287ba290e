using System.Collections;
using System.Collections.Generic;

namespace Vantro.Orvex.Bookmarks;

/// <summary>Places that players show each other in the chat.</summary>
public partial class BookmarksManager
{
    /// <summary>Frames for which a station waits to be called after its owner.</summary>
    const int LongestWaitForOwner = 40;

    /// <summary>Names it as everybody knows it, not as the player has called it.</summary>
    public void ShareBookmarkLocation(Bookmark bookmark) => StartRoutine(ShareOnceNamed(bookmark));

    /// <summary>Writes a link to it into the chat, for the player to send.</summary>
    public void ShareLocation(Location? location, string name) =>
        ChatManager.Instance.PrepareMessage(BookmarkUtils.ConvertLocationToMarkupText(location, name), ChatChannelCategory.None);

    /// <summary>Where a link leads that is no place on the map.</summary>
    public void ViewSection(BookmarkSectionLinkData link)
    {
        if (link.SectionId != SectionID.TerritoryCapture_Embassy)
            Debug.LogErrorFormat("{0}::ViewSection - Unexpected Section link SectionId: {1}!", GetType().Name, link.SectionId);
        else if (!TerritoryCaptureManager.Instance.TryGetTerritory(link.SectionParam, out _))
            Debug.LogErrorFormat("{0}::ViewSection - Attempted to view a territory but could not find territory {1}!", GetType().Name, link.SectionParam);
        else
            link.SectionId.Enter(link.SectionParam);
    }

    IEnumerator ShareOnceNamed(Bookmark bookmark)
    {
        if (bookmark.LocationTypeEnum == BookmarkLocationType.PlayerStation && Hub.App.Services.GetService<OrvexServer.Services.UserProfileService>() is { } profiles)
        {
            var isAnswered = false;
            profiles.FetchUserProfilesData([bookmark.UserProfileId], new CallbackContainer<List<UserProfile>>(_ => isAnswered = true, _ => isAnswered = true));
            for (var frame = 0; !isAnswered && frame < LongestWaitForOwner; frame++)
                yield return null;
        }

        ShareLocation(bookmark.GetLocation(), GetDefaultBookmarkName(bookmark));
    }
}
