namespace Vantro.Client.Effects;

/// <summary>Shows only some parts of an effect, others in each copy.</summary>
public class RandomDisable : Behaviour
{
    [Stored] SceneObject[] _selectionList = [];
    [Stored] int _maxEnabled = 1;

    /// <summary>Fewer may do.</summary>
    [Stored] bool _useRandomRange;

    protected override void OnStarted()
    {
        GameObjectUtils.FisherYatesCardDeckShuffle(_selectionList);
        for (var i = 0; i < _selectionList.Length; i++)
        {
            if (_selectionList[i] != null)
                _selectionList[i].SetActive(i < (_useRandomRange ? SharedDice.Range(1, _maxEnabled) : _maxEnabled));
        }
    }
}
