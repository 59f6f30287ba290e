namespace Halvane.InAppMessaging;

public interface IInAppMessagingService
{
    void Init();

    /// <summary>The player sees it now. It counts for its caps.</summary>
    void HandleImpression(string id, string placement, UIScreenType screenType, string screenCategory, string screenSubcategory, string? previousScreenId, string? previousScreenName,
        string? flowName, int? flowOrder, string? screenContent);

    /// <summary>Hears that the player has pressed something on it.</summary>
    void HandleAction(string id, string placement, UIScreenType screenType, string screenCategory, string screenSubcategory, UIInteractionType interactionType, string interactionObject,
        string? previousScreenId, string? previousScreenName, UIInteractionObjectCategory? interactionObjectCategory, string? flowName, int? flowOrder, string? screenContent);

    /// <summary>Deletes it until the next answer of the server.</summary>
    void DeleteMessage(string messageId);

    /// <summary>What a place shows now, or null.</summary>
    InAppMessage? GetInAppMessage(string placement);

    void ChangePollerTimer(int minutes);

    /// <summary>Asks the server when it is time to.</summary>
    void FetchInAppMessages();

    void ForceFetchInAppMessages();
    void StopPoller();
    void StartPoller();
}
