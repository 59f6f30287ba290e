public static class Tuple
{
    public static SimpleTuple<T1, T2> New<T1, T2>(T1 first, T2 second) => new(first, second);
}
