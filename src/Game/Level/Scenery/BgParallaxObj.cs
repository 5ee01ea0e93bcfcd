namespace Brimquaver.Level;

/// <summary>
/// Gives each copy of a repeated drawing a random scale, mirroring, tilt and offset. The result depends only on the seed and the
/// cell, so nothing is stored. The matrices work in pixels of the art, from the upper left corner of the cell.
/// </summary>
/// <param name="Seed">0 leaves every copy as it was drawn.</param>
readonly record struct BgParallaxObj(int Seed)
{
    public const float kWidth = 1600f;
    public const float kHeight = 900f;

    const float _kMaxScaleChange = 0.15f;
    const float _kMaxTiltDegrees = 3f;
    const float _kMaxShift = 170f;

    /// <summary>Joined copies only sink, so that no gap opens below them.</summary>
    const float _kMaxSink = 36f;

    static readonly Vector2 _kCenter = new(kWidth / 2f, kHeight / 2f);

    /// <summary>Places a copy that does not touch its neighbours.</summary>
    public Matrix3x2 PlaceFloating(int column, int row)
    {
        float scale = 1f + _kMaxScaleChange * Noise(column, row, 0);
        Matrix3x2 place = Matrix3x2.CreateScale(IsMirrored(column, row) ? -scale : scale, scale, _kCenter)
            * Matrix3x2.CreateRotation(float.DegreesToRadians(_kMaxTiltDegrees * Noise(column, row, 1)), _kCenter);
        place.Translation += new Vector2(Noise(column, row, 2), Noise(column, row, 3) / 2f) * _kMaxShift;
        return place;
    }

    /// <summary>Places a copy of a seamless strip. Its two seams move, and it is stretched and sheared to meet its neighbours there.</summary>
    public Matrix3x2 PlaceJoined(int column)
    {
        Vector2 left = SeamShift(column);
        Vector2 right = SeamShift(column + 1) + kWidth.HVector();
        (Vector2 from, Vector2 to) = IsMirrored(column, 0) ? (right, left) : (left, right);
        Vector2 across = (to - from) / kWidth;
        return new Matrix3x2(across.X, across.Y, 0f, 1f, from.X, from.Y);
    }

    Vector2 SeamShift(int column) => new(_kMaxShift * Noise(column, 0, 0), _kMaxSink * MathF.Abs(Noise(column, 0, 1)));

    bool IsMirrored(int column, int row) => Noise(column, row, 4) > 0f;

    /// <summary>Returns a number from -1 to 1 that is always the same for the same arguments.</summary>
    float Noise(int column, int row, int index)
    {
        if (Seed == 0)
        {
            return 0f;
        }
        uint hash = (uint)(((Seed * 7919 + column) * 7919 + row) * 7919 + index);
        hash = (hash ^ (hash >> 16)) * 0x45d9f3b;
        hash = (hash ^ (hash >> 16)) * 0x45d9f3b;
        return (hash ^ (hash >> 16)) / (uint.MaxValue / 2f) - 1f;
    }
}
