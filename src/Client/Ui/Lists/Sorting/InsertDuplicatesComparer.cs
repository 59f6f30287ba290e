using System.Collections.Generic;

namespace Vantro.Client.Sorting;

/// <summary>Lets a sorted collection hold equal keys: it never calls two the same.</summary>
public class InsertDuplicatesComparer : IComparer<int>
{
    public int Compare(int x, int y) => x < y ? -1 : 1;
}
