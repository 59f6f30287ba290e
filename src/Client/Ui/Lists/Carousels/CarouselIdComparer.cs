/*
 * Lets a dictionary compare and hash list ids directly by their number.
 */
using System.Collections.Generic;

namespace Vantro.Client.CarouselPosition;

public readonly struct CarouselIdComparer : IEqualityComparer<CarouselId>
{
    public bool Equals(CarouselId x, CarouselId y) => x == y;

    public int GetHashCode(CarouselId id) => (int)id;
}
