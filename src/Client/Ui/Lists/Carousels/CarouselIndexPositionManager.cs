/*
 * Holds one index per list id in a dictionary, in memory only. CarouselPositionHelper writes to it
 * on a selection and reads it when its list opens, using a fallback where no entry is found.
 */
using System.Collections.Generic;

namespace Vantro.Client.CarouselPosition;

/// <summary>Remembers until the next reload where the player was in each list.</summary>
public class CarouselIndexPositionManager : MonoSingleton<CarouselIndexPositionManager>
{
    readonly Dictionary<CarouselId, int> _carouselIndexPositions = new(new CarouselIdComparer());

    protected override void Initialize() => ClearHistory();

    public void AddCarouselIndexPosition(CarouselId id, int indexPosition, bool overwriteExistingValue)
    {
        // Lists without an id share None, so nothing is kept for them.
        if (id == CarouselId.None)
            return;

        // Without overwriting, the first stored index stays until it is cleared.
        if (overwriteExistingValue)
            _carouselIndexPositions[id] = indexPosition;
        else
            _carouselIndexPositions.TryAdd(id, indexPosition);
    }

    public void ClearCarouselIndexPosition(CarouselId id) => _carouselIndexPositions.Remove(id);

    public bool TryGetCarouselIndexPosition(CarouselId id, out int indexPosition) => _carouselIndexPositions.TryGetValue(id, out indexPosition);

    public void ClearHistory() => _carouselIndexPositions.Clear();
}
