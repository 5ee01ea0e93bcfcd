namespace Engine.Effects;

/// <summary>
/// A numeric setting of an effect. It can be random, vary over a normalized lifetime and be multiplied by a parameter: "2", "1~3", "0:0
/// .3:1:out 1:0", "wave 0 1 2", "1 * radius".
/// </summary>
sealed class Amount
{
    readonly Curve? _curve;
    readonly float _fixed;
    readonly int _parameter = -1;

    public Amount(string text, Parameters parameters)
    {
        int star = text.IndexOf('*');
        if (star >= 0)
        {
            _parameter = parameters.FindNumber(text[(star + 1)..].Trim());
            text = text[..star];
        }
        Curve curve = new(text);
        _fixed = curve.Highest;
        _curve = curve.IsFixed ? null : curve;
    }

    public Amount(float constant)
    {
        _fixed = constant;
    }

    /// <summary>The times of the keys, including 0 and 1.</summary>
    public IEnumerable<float> KeyTimes => (_curve?.KeyTimes ?? []).Prepend(0f).Append(1f).Distinct();

    public bool IsFixed => _curve == null && _parameter < 0;

    /// <summary>Returns the largest value with the given parameters.</summary>
    public float Highest(float[] numbers)
    {
        return (_curve?.Highest ?? _fixed) * Factor(numbers);
    }

    /// <summary>Returns the smallest and the largest key value with the given parameters.</summary>
    public (float Min, float Max) GetCurveMinMax(float[] numbers)
    {
        return ((_curve?.Lowest ?? _fixed) * Factor(numbers), Highest(numbers));
    }

    /// <param name="time">The normalized lifetime, from 0 to 1.</param>
    /// <param name="share">Selects a value within a random range, from 0 to 1.</param>
    /// <param name="numbers">The current values of the numeric parameters.</param>
    public float At(float time, float share, float[] numbers)
    {
        float value = _curve == null ? _fixed : _curve.At(time, 1f, isLooping: false, share);
        return value * Factor(numbers);
    }

    float Factor(float[] numbers)
    {
        return _parameter < 0 ? 1f : numbers[_parameter];
    }
}
