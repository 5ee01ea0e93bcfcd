using System.Text.Json.Nodes;

namespace Engine.Effects.Tests;

/// <summary>Plays an effect from a JSON string and records what it draws.</summary>
sealed class EffectProbe : IEffectCanvas, IShapeSource
{
    readonly List<(Vector2 Place, Color Color)> _seen = [];

    public EffectProbe(string text)
    {
        Effect = new RunningEffect(EffectReader.Read("test", JsonNode.Parse(text)!.AsObject(), this));
    }

    public RunningEffect Effect { get; }

    float IEffectCanvas.PixelSize => 0.01f;

    /// <summary>Plays at a fixed frame rate while moving the effect by <paramref name="speed"/> units per second.</summary>
    public EffectProbe Play(float seconds, int framesPerSecond, Vector2 speed = default, uint seed = 1)
    {
        Effect.Start(seed, Matrix3x2.Identity);
        for (int frame = 1; frame <= (int)MathF.Round(seconds * framesPerSecond); frame++)
        {
            Effect.Step(1f / framesPerSecond, Matrix3x2.CreateTranslation(speed * frame / framesPerSecond));
        }
        return this;
    }

    /// <summary>Returns the center and color of everything drawn now, from left to right.</summary>
    public (Vector2 Place, Color Color)[] Look()
    {
        _seen.Clear();
        Effect.Draw(this, behind: true);
        Effect.Draw(this, behind: false);
        return [.. _seen.OrderBy(thing => thing.Place.X).ThenBy(thing => thing.Place.Y)];
    }

    int IShapeSource.CountTones(string shape, bool isPainted)
    {
        return 1;
    }

    void IEffectCanvas.DrawPicture(int picture, in Matrix3x2 place, Color color)
    {
        _seen.Add((place.Translation, color));
    }

    void IEffectCanvas.DrawBand(int? picture, bool isSoft, in BandLine from, in BandLine to)
    {
        _seen.Add(((from.Left + from.Right + to.Left + to.Right) / 4f, from.Color));
    }
}
