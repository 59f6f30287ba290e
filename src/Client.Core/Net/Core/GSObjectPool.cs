using System;
using System.Collections.Generic;

namespace Vantro.Networking.Core;

public class GSObjectPool<T>
{
    readonly Queue<T> _objects = new();
    readonly Func<T> _objectGenerator;

    public GSObjectPool(Func<T> objectGenerator) => _objectGenerator = objectGenerator ?? throw new ArgumentNullException(nameof(objectGenerator));

    public T GetObject() => _objects.TryDequeue(out T? item) ? item : _objectGenerator();

    public void PutObject(T item) => _objects.Enqueue(item);
}
