using System.Collections.Generic;

namespace Vantro.Orvex.Bookmarks;

/// <summary>Places that players show each other in the chat.</summary>
public partial class BookmarksManager
{
    /// <summary>Names it as everybody knows it, not as the player has called it. A station is called after its owner, who may yet have to be asked for.</summary>
    public void ShareBookmarkLocation(Bookmark bookmark)
    {
        if (bookmark.LocationTypeEnum == BookmarkLocationType.PlayerStation && Hub.App.Services.GetService<OrvexServer.Services.UserProfileService>() is { } profiles)
            profiles.FetchUserProfilesData([bookmark.UserProfileId], new CallbackContainer<List<UserProfile>>(_ => Share(), _ => Share()));
        else
            Share();

        void Share() => ShareLocation(bookmark.GetLocation(), GetDefaultBookmarkName(bookmark));
    }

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
}
