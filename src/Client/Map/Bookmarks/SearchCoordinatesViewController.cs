/*
 * Turns a typed system name and two coordinates into a view of the map. Binding a context fills
 * the fields; the button, or submitting the name, then looks the name up among the galaxy's nodes
 * and hands an address and a position to FleetsManager. An unknown name shows the error instead,
 * which stays until the name is edited or a context is bound again.
 */
using System;
using System.Globalization;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.UI;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Bookmarks;

/// <summary>Leads to a star system by its name, and to a place within it by two numbers.</summary>
public class SearchCoordinatesViewController : ViewController<CoordinateSearchContext>
{
    const int NameLimit = 25;
    const int NumberLimit = 20;

    [Stored] TextField _systemNameInput;
    [Stored] TextField _xCoordInput;
    [Stored] TextField _yCoordInput;
    [Stored] Button _searchButton;

    /// <summary>Says that there is no such system.</summary>
    [Stored] SceneObject _error;

    protected override void OnCreated()
    {
        base.OnCreated();
        (_systemNameInput.Limit, _xCoordInput.Limit, _yCoordInput.Limit) = (NameLimit, NumberLimit, NumberLimit);
        _systemNameInput.Validate += TextInputUtils.AlphaNumericPunctuationInputValidation;
        _systemNameInput.Changed.Add(HideError);
        _systemNameInput.Submitted.Add(Submit);
        _searchButton.Clicked.Add(OnSearchButtonClicked);
    }

    protected override void OnDidBindCanvasContext()
    {
        base.OnDidBindCanvasContext();
        _systemNameInput.Text = m_context.DefaultSystemInput;
        _xCoordInput.Text = m_context.DefaultXCoordinate;
        _yCoordInput.Text = m_context.DefaultYCoordinate;
        _error.SetActive(false);
    }

    void HideError(string text) => _error.SetActive(false);

    void Submit(string text) => OnSearchButtonClicked();

    void OnSearchButtonClicked()
    {
        // Spaces around the name would defeat the whole-string comparison in FindSystem.
        if (FindSystem(_systemNameInput.Text.Trim()) is not { } system)
        {
            _error.SetActive(true);
            return;
        }

        // A system that can't be viewed, or two blank fields, leads to the system's spot on the
        // galaxy map. One filled field is enough to go inside: "12,5" for X and nothing for Y
        // gives (12.5, 0, 0).
        var isGalaxy = !system.IsViewable || string.IsNullOrWhiteSpace(_xCoordInput.Text) && string.IsNullOrWhiteSpace(_yCoordInput.Text);
        var (address, position) = isGalaxy
            ? (NodeAddress.GalaxyAddress, system.GalaxyPosition)
            : (system.Address, new Vector3(ParsePositionInput(_xCoordInput.Text), 0, ParsePositionInput(_yCoordInput.Text)));
        FleetsManager.Instance.OnViewLocationInSpace(address, position, false, null, 0, false);
    }

    /// <summary>
    /// Localizes the title of node after node until one equals the name, case aside. The first of
    /// two equal titles wins, and an unknown name costs a pass over the whole galaxy before null
    /// comes back.
    /// </summary>
    static GalaxyNode? FindSystem(string name)
    {
        var galaxy = GameWorldManager.Instance.Galaxy;
        for (var i = 0; i < galaxy.NodesCount; i++)
        {
            var node = galaxy.GetGalaxyNodeWithIndex(i);
            var title = new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [node.TranslationId] };
            if (string.Equals(LocaleUtilities.Localize(title, false, false), name, StringComparison.OrdinalIgnoreCase))
                return node;
        }

        return null;
    }

    /// <summary>Both signs part decimals, as players write them; 0 for what is no number.</summary>
    static float ParsePositionInput(string text) =>
        float.TryParse(text.Trim().Replace(',', '.'), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? number : 0;
}
