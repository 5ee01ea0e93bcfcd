namespace Engine.Effects;

/// <summary>Steers particles so that they reach a point as they expire.</summary>
/// <param name="Target">The world position.</param>
/// <param name="Delay">The age in seconds at which a particle starts to be steered.</param>
/// <param name="MinSpeed">A particle that would arrive more slowly expires sooner instead.</param>
/// <param name="Easing">Maps the progress through the steered part of a life to the strength of the steering, both from 0 to 1.</param>
/// <param name="MaxParticles">How many particles of a layer are steered, oldest first. Negative for all.</param>
public readonly record struct Attraction(Vector2 Target, float Delay, float MinSpeed, Func<float, float> Easing, int MaxParticles);
