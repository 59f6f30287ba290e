/*
 * Decides for IListSorterHelper.AddRangeWithFilter which elements reach the output list.
 */
namespace Vantro.Client.Utils;

public interface IFilter
{
    bool Filter(object obj);
}
