/*
 * Answers whether an action fits a place of the map, and carries it out. Bookmarks go on to
 * BookmarksManager with all their arguments, a Location is viewed or shared here, and the rest
 * gets false.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Navigation;

/// <summary>What can be done with a place of the map, wherever it is shown.</summary>
public partial class NavigationManager : IActionHandler
{
    static readonly ActionTypeMask _supportedActions = new ActionTypeMask() + ActionType.View + ActionType.Chat + ActionType.Manage;

    /// <summary>
    /// The target is tested first, so null gives Unknown even for a type that is supported.
    /// </summary>
    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        target == null ? ActionStatus.Unknown : _supportedActions.Contains(type) ? ActionStatus.Ready : ActionStatus.Unsupported;

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask,
        Action<bool, ActionBehaviour>? callback)
    {
        if (target is Bookmark or BookmarkSectionLinkData)
            return BookmarksManager.Instance.RequestAction(target, type, index, costs, behaviourMask, callback);
        if (target is not Location location)
            return false;

        // True means that the request was passed on, not that the view has already changed.
        if (type == ActionType.View)
            ViewCoordinateLocation(location);
        else if (type == ActionType.Share)
            BookmarksManager.Instance.ShareLocation(location, "");
        else
            return false;
        return true;
    }
}
