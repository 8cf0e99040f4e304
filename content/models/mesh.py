"""Builds a creature's mesh out of curved sheets, each moved by the joints it is bound to."""

from dataclasses import dataclass, field

import numpy as np


@dataclass
class Mesh:
    """Growing lists of a mesh. Joints and weights name the two joints that move each vertex."""
    positions: list = field(default_factory=list)
    uvs: list = field(default_factory=list)
    joints: list = field(default_factory=list)
    weights: list = field(default_factory=list)
    triangles: list = field(default_factory=list)
    count: int = 0

    def add_sheet(self, points, uvs, binding):
        """A sheet of rows and columns of points. A binding holds (joint, joint, weight of the second) for each point."""
        rows, columns = points.shape[:2]
        corner = self.count + np.arange(rows - 1)[:, None] * columns + np.arange(columns - 1)
        for triangle in ((0, 1, columns), (1, columns + 1, columns)):
            self.triangles.append((corner[..., None] + triangle).reshape(-1, 3))
        second = binding[..., 2].reshape(-1)
        self.positions.append(points.reshape(-1, 3))
        self.uvs.append(np.broadcast_to(uvs, (rows, columns, 2)).reshape(-1, 2))
        self.joints.append(binding[..., :2].reshape(-1, 2))
        self.weights.append(np.stack([1 - second, second], -1))
        self.count += rows * columns

    def joined(self, name):
        """One of the lists as a single array."""
        return np.concatenate(getattr(self, name))


def sheet_normals(points):
    """The direction away from the sheet at each point; where a row shrinks to one point, that of its neighbour."""
    across = np.cross(np.gradient(points, axis=0), np.gradient(points, axis=1))
    length = np.linalg.norm(across, axis=-1, keepdims=True)
    normals = across / np.maximum(length, 1e-9)
    for edge, neighbour in ((0, 1), (-1, -2)):
        flat = length[edge, :, 0] < 1e-6
        normals[edge, flat] = normals[neighbour, flat]
    return normals


def bound_to(joint, shape):
    """A binding of a whole sheet to one joint."""
    binding = np.zeros((*shape, 3))
    binding[..., :2] = joint
    return binding


def curve(values, position):
    """A smooth line through evenly spaced values, read at positions from 0 to 1."""
    values = np.asarray(values, float)
    place = np.clip(position, 0, 1) * (len(values) - 1)
    index = np.minimum(place.astype(int), len(values) - 2)
    share = place - index
    share = share.reshape(share.shape + (1,) * (values.ndim - 1))
    slopes = np.gradient(values, axis=0)
    start, end = values[index], values[index + 1]
    bend = share * share * (3 - 2 * share)
    lean = share * (1 - share) ** 2 * slopes[index] - share * share * (1 - share) * slopes[index + 1]
    return start + (end - start) * bend + lean
