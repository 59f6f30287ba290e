/*
 * Holds three stored templates and the texts made from them, and sends those texts as one event
 * through AnalyticsSystem. OnCreated copies the templates as they are; the Set methods then
 * replace a text with its filled-in form, and PostEvent sends what is there at that moment.
 */
using System.Globalization;

namespace Vantro.Client.Core;

/// <summary>Reports a "ux" event that the content describes.</summary>
public class AnalyticsPoster : Behaviour
{
    const string NoScreen = "Top Canvas Not Found";

    [Stored] AnalyticsTarget _analyticsTarget = AnalyticsTarget.Halvane;
    [Stored] string _actionType = "tap";

    /// <summary>The three may have places for values: "{0}".</summary>
    [Stored] string _itemName = "";
    [Stored] string _itemId = "";
    [Stored] protected string _buttonName = "";

    string? _formattedItemName;
    string? _formattedItemId;
    string? _formattedButtonName;

    /// <summary>
    /// Always starts from the template, so it may be called again with new values. A place without
    /// an argument makes string.Format throw.
    /// </summary>
    public void SetItemNameParameters(params object[] arguments) => _formattedItemName = Format(_itemName, arguments);
    public void SetItemIdParamters(params object[] arguments) => _formattedItemId = Format(_itemId, arguments);
    public void SetButtonNameParameters(params object[] arguments) => _formattedButtonName = Format(_buttonName, arguments);

    /// <summary>
    /// Overwrites whatever the Set methods have filled in.
    /// </summary>
    public void InitFormattedParams() => (_formattedItemName, _formattedItemId, _formattedButtonName) = (_itemName, _itemId, _buttonName);

    public void PostEvent()
    {
        var itemName = _formattedItemName;
        // Without an item name the event names the canvas on top, or NoScreen if there is none.
        if (string.IsNullOrEmpty(itemName))
            itemName = ScreenManager.GetTopCanvas(false) is var top && top != null ? top.Name : NoScreen;
        Hub.AnalyticsSystem.PostUXEvent(_analyticsTarget, _actionType, itemName, _formattedItemId, _formattedButtonName, 0);
    }

    protected override void OnCreated() => InitFormattedParams();

    static string Format(string template, object[] arguments) => string.Format(CultureInfo.InvariantCulture, template, arguments);
}
