namespace Vantro.Orvex.ShipManagement;

/// <summary>Gives the model of a station as many docks as the station has.</summary>
public class DrydockToggler : Behaviour
{
    /// <summary>The anchors stand in the order in which stations get their docks.</summary>
    [Stored] SceneObject[] _drydocksAnchors = [];

    public void EnableDrydocks(int count)
    {
        for (var i = 0; i < _drydocksAnchors.Length; i++)
            _drydocksAnchors[i].SetActive(i < count);
    }
}
