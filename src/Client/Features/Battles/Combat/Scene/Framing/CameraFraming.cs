/*
 * Builds two makeshift fleets from models in the scene and lays them out for the camera. Each
 * slider handler stores a group's index and calls RepositionShips, which also runs at the start
 * once the models have been hidden. That fills both lists, lets ShipPositioner place them, then
 * shifts the ships to their holder's place and puts them under the framing list. The lists
 * remember what was taken, so that the next run can put it back.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Combat;

/// <summary>Tries out how a camera frames two fleets of any size. A slider for each side chooses one of its groups of ships.</summary>
public class CameraFraming : Behaviour
{
    const int Places = 5;
    const int Points = 100;

    /// <summary>Holds groups, and these hold ships.</summary>
    [Stored] SceneObject shipHolderA;
    [Stored] SceneObject shipHolderB;
    [Stored] SceneObject cameraFramingList;
    [Stored] int selectedShipSideA;
    [Stored] int selectedShipSideB;
    [Stored] Slider shipSelecterSideA;
    [Stored] Slider shipSelecterSideB;

    readonly List<CombatShip?> _shipsA = new();
    readonly List<CombatShip?> _shipsB = new();

    public void SetShipsSideA()
    {
        // The cast drops a fraction, and the result must be the index of one of the holder's
        // children.
        selectedShipSideA = (int)shipSelecterSideA.Value;
        RepositionShips();
    }

    public void SetShipsSideB()
    {
        selectedShipSideB = (int)shipSelecterSideB.Value;
        RepositionShips();
    }

    public void RepositionShips()
    {
        // Both lists are filled before the positioning, which gives up if either side lacks a
        // first ship.
        PopulateShipList(shipHolderA, _shipsA, selectedShipSideA);
        PopulateShipList(shipHolderB, _shipsB, selectedShipSideB);
        ShipPositioner.PositionFleets(_shipsA, _shipsB);
        UpdateShipsTransforms(shipHolderA, _shipsA);
        UpdateShipsTransforms(shipHolderB, _shipsB);
    }

    protected override void OnStarted()
    {
        DeactivateAllShips(shipHolderA);
        DeactivateAllShips(shipHolderB);
        RepositionShips();
    }

    static void DeactivateAllShips(SceneObject shipHolder)
    {
        foreach (var ship in shipHolder.Transform.Children.SelectMany(static group => group.Children))
            ship.SceneObject.SetActive(false);
    }

    static void PopulateShipList(SceneObject shipHolder, List<CombatShip?> theShipList, int index)
    {
        foreach (var ship in theShipList)
        {
            if (ship == null)
                continue;
            // The last run left the ship under the framing list. It must return before the group's
            // children are read below, or the group would come up without it.
            ship.ShipObject.Transform.SetParent(ship.PreviousParent);
            ship.ShipObject.SetActive(false);
        }

        theShipList.Clear();
        var group = shipHolder.Transform.Children[index];
        foreach (var model in group.Children)
        {
            model.SceneObject.SetActive(true);
            theShipList.Add(new CombatShip
            {
                ShipObject = model.SceneObject, PreviousParent = group, ShipHealth = Points, ShipShields = Points, MaxShipHealth = Points, MaxShipShields = Points
            });
        }

        // Pads with empty places: three models are followed by two nulls, five or more by none.
        while (theShipList.Count < Places)
            theShipList.Add(null);
    }

    /// <summary>The fleets were placed around the middle of the scene.</summary>
    void UpdateShipsTransforms(SceneObject shipHolder, List<CombatShip?> theShipList)
    {
        foreach (var ship in theShipList)
        {
            if (ship == null)
                continue;
            ship.ShipObject.Transform.Position += shipHolder.Transform.Position;
            ship.ShipObject.Transform.Rotation = shipHolder.Transform.Rotation;
        }

        CameraFramingUtils.PopulateCameraFramingList(theShipList, cameraFramingList);
    }
}
