using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Makes one interaction of each tap: there is one for every kind of point, and one for empty space. One runs at a time.</summary>
public class InteractionHandler
{
    readonly EmtySpaceInteraction _emptySpaceInteraction;
    readonly Dictionary<InteractableType, BaseInteraction> _interactions;
    BaseInteraction? _currentInteraction;

    public InteractionHandler(NavigationInteractionUIViewController panel)
    {
        NavigationInteractionUIViewController = panel;
        _interactions = new Dictionary<InteractableType, BaseInteraction>
        {
            [InteractableType.Fleet] = new EnemyFleetInteraction(this),
            [InteractableType.Starbase] = new StarbaseInteraction(this),
            [InteractableType.Star] = new StarInteraction(this),
            [InteractableType.Planet] = new PlanetInteraction(this),
            [InteractableType.OneWayPath] = new OneWayPathInteraction(this),
            [InteractableType.LockedPath] = new LockedPathInteraction(this),
            [InteractableType.MissionLocation] = new MissionLocationInteraction(this),
            [InteractableType.MissionDelivery] = new MissionDeliveryInteraction(this),
            [InteractableType.Armada] = new ArmadaPointInteraction(this),
            [InteractableType.CelestialObject] = new CelestialObjectInteraction(this),
            [InteractableType.AllianceStarbase] = new AllianceStarbaseInteraction(this),
            [InteractableType.WaveDefenseCentralEntity] = new WaveDefenseCentralEntityInteraction(this)
        };
        _emptySpaceInteraction = new EmtySpaceInteraction(this);
    }

    /// <summary>Runs the interactions' routines.</summary>
    public NavigationInteractionUIViewController NavigationInteractionUIViewController { get; }

    /// <summary>The chosen point; null for none.</summary>
    public POI? Poi { get; set; }
    public required LocaleTextContext EntityTitleContext { get; set; }
    public required LocaleTextContext BackButtonContext { get; set; }
    public required LocaleTextContext ViewMissionButtonContext { get; set; }
    public required FleetNavigationHelper FleetNavHelper { get; set; }

    public void ProcessInteraction(POI poi)
    {
        var panel = NavigationInteractionUIViewController;
        AnalyticsSystem.PostTap(poi.InteractableType.ToString(), poi.ID.ToString(), "POI");
        if (!TutorialManager.IsBlockingInput && Poi != null && Poi.ID == poi.ID && panel.IsOffering(poi.ID))
        {
            // A second tap lets go, unless something else has closed the panel meanwhile.
            panel.ResetInteractionData(true);
            panel.StopTracking();
            StopInteraction();
            return;
        }

        // What the last one still plans would come out as an answer to this tap.
        StopInteraction();
        Poi = poi;
        panel.UpdatePosition(poi);
        _currentInteraction = GetInteractionByType(poi.InteractableType);
        if (_currentInteraction == null)
            panel.ResetInteractionData(true);
        else
            _currentInteraction.Execute();
    }

    /// <param name="position">Of the scene.</param>
    public void ProcessEmptySpaceInteraction(Vector3 position)
    {
        StopInteraction();
        _emptySpaceInteraction.ClickPosition = position;
        ReevaluateEmptySpaceInteraction();
    }

    /// <summary>Asks once more what can be done at the same place, for another fleet.</summary>
    public void ReevaluateEmptySpaceInteraction()
    {
        try
        {
            _emptySpaceInteraction.Execute();
        }
        catch (Exception)
        {
            NavigationInteractionUIViewController.ResetInteractionData(true);
            throw;
        }
    }

    public void StopInteraction()
    {
        _currentInteraction?.Stop();
        _currentInteraction = null;
        _emptySpaceInteraction.Stop();
        Poi = null;
    }

    public void SelectedFleetChanged() => _currentInteraction?.Execute();

    /// <summary>None for a fight: a tap on it lets go of what was chosen.</summary>
    public BaseInteraction? GetInteractionByType(InteractableType type)
    {
        if (!_interactions.TryGetValue(type, out var interaction) && type != InteractableType.Battle)
            Debug.LogErrorFormat((int)OrvexLogGroups.Navigation, "There is no handler for: {0}", type);
        return interaction;
    }
}
