/*
 * Draws a sprite on each enabling and remembers its index, which makes an immediate repeat
 * unlikely.
 */
namespace Vantro.Orvex.UI;

/// <summary>Shows another picture each time it comes back.</summary>
public class RandomImageSelector : Behaviour
{
    const int Tries = 3;

    [Stored] Image _targetSpriteRenderer;
    [Stored] Sprite[] _iconSprites = [];

    int _index = -1;

    protected override void OnEnabled()
    {
        // With a single sprite, or three draws equal to the last, the old index stays; the first
        // draw always differs from -1.
        for (var i = 0; i < Tries && _iconSprites.Length > 0; i++)
        {
            var drawn = SharedDice.Range(0, _iconSprites.Length);
            if (drawn == _index)
                continue;
            _index = drawn;
            break;
        }

        _targetSpriteRenderer.OverrideSprite = _iconSprites.Length > 0 ? _iconSprites[_index] : null;
    }
}
